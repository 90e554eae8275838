"""The levels of the garden, in the order in which they are played. signs.py tells what the signs mean.

A name is an excuse for staying in bed. Each level shows one new thing, the next ones mix it with what is known.
"""
from signs import DOWN, LEFT, RIGHT, UP, belt, tier

LEVELS = []


def level(name, russian_name, *boards, hard=False):
    LEVELS.append((name, russian_name, list(boards), hard))


level("Good morning", "Доброе утро", tier("""
    - k k k . . -
    . . . . . . .
    . . . . . . .
    . . . . . . .
    . . . . . . .
    . . . . . . .
    - . . . . . -""", moves=22, goals="k18 b18", colours="kbyg"))

level("Not my alarm", "Это не мой будильник", tier("""
    - . . - - - . . -
    . . . . . . . . .
    - . . . . . . . -
    - . . . E . . . -
    - . . . . . . . -
    - . E . . . E . -
    - - . . . . . - -
    - . - - - - - . -""", moves=24, goals="bomb3 y36", colours="rbyg"))

level("One more dream", "Ещё один сон", tier("""
    - - . . . . - - -
    - . . . . . . . -
    . . . . . . . . .
    . . K K . E E . .
    . . . . . . . . .
    - . . . . . . . -""", moves=13, goals="p15 y15", colours="wpyg"), tier("""
    - - - . . . - - -
    - . . . . . . . -
    . . . . . . . . .
    . . S I . Lw K . .
    . . . . . . . . .
    - . . . . . . . -
    - - - . . . - - -""", moves=15, goals="g18 w18", colours="wpyg"))

level("Nothing's unpacked", "Вещи не разобраны", tier("""
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . . X X X X X . .
    X2 . X W E W X . X2
    X2 X2 X2 X3 X3 X3 X2 X2 X2""", moves=25, goals="box", colours="obgk"))

level("My bed's in bloom", "У меня зацвела кровать", tier("""
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    #1 . . . . . . . #1
    #2 . . . E . . . #2
    #2 #1 #1 #1 #1 #1 #1 #1 #2
    #3 #2 #1 #1 #1 #1 #1 #2 #3
    #1 - - - - - - - #1""", moves=33, goals="ground", colours="ybow"))

level("Cold feet", "Ноги замёрзли", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . .^ . . . . . .^ .
    .^ .^ .^ . . . .^ .^ .^
    .^ .^2 .^ - - - .^ .^2 .^
    .^2 .^ .^2 - - - .^2 .^ .^2""", moves=32, goals="ice", colours="bgpy"))

level("Don't shake the bed", "Не трясите кровать", tier("""
    . . T . T . T . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . . . . . -
    - . X . X . X . -
    - .! X! .! X! .! X! .! -""", moves=30, goals="y25", colours="rpyg"))

level("Still counting coins", "Ещё считаю монетки", tier("""
    - - . . . . . - -
    - . . $ $ $ . . -
    . . $ . . . $ . .
    . $ . X X X . $ .
    . $ . X Lr X . $ .
    . $ . X X X . $ .
    . . $ . . . $ . .
    - . . $ $ $ . . -
    - - . . . . . - -""", moves=26, goals="box r24 g24", colours="rbgp"))

level("Snowed in", "Меня замело", tier("""
    - - - . . . - - -
    - - . . . . . - -
    - . . . . . . . -
    . . . . . . . . .
    - . .% .% .% .% .% . -
    - .% .%2 .%2 .%2 .%2 .%2 .% -
    .% .%2 .%2 .%2 E%2 .%2 .%2 .%2 .%""", moves=28, colours="bpygr"))

level("Just turning over", "Только перевернусь", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . . . . . -""", moves=23, goals="o25 p25", colours="pygo",
    belts=[belt((1, 1), (1, 7), (5, 7), (5, 1))]), tier("""
    - . . . - . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . X X X . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . - . . . -""", moves=23, goals="y25 box", colours="pygo",
    belts=[belt((1, 1), (5, 1), (5, 3), (1, 3)), belt((1, 5), (1, 7), (5, 7), (5, 5))]))

level("My pillow's a rock", "Подушка совсем каменная", tier("""
    . . . . . . . . .
    - . . . . . . . -
    - . . N N N . . -
    - . N N N N N . -
    - . . N N N . . -
    - . . . . . . . -
    . . . . . . . . .""", moves=29, goals="granite o20", colours="obyk"))

level("Monday", "Понедельник", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    X .^ .^ . . . .^ .^ X
    X .^2 .^2 .^ . .^ .^2 .^2 X
    #2 #1 #1 #1 E #1 #1 #1 #2
    #2 #2 #2 #1 #1 #1 #2 #2 #2""", moves=24, goals="ground box ice", colours="rbyop"), hard=True)

level("Tangled in the sheets", "Запуталась в простыне", tier("""
    . . . . . . . . .
    . . . . . . . . .
    . .& . . . . . .& .
    - . .& . o . .& . -
    - . . .& .& .& . . -
    . . .& . . . .& . .
    .% .% .% E .% .% .% .% .%""", moves=25, goals="o20 g20", colours="rbyog"))

level("The pillow's sticky", "Подушка не отпускает", tier("""
    - - . . . . . - -
    - - . . . . . - -
    - . . . . . . . -
    . . . . . . . . .
    . . . .* .* .* . . .
    . . . .* .* .* . . .
    - . . . . . . . -""", moves=21, colours="bgrp"))

level("Monday again", "Опять понедельник", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    X .%2 .%2 .%2 . .%2 .%2 .%2 X
    X2 .%2 N .%2 E^3 .%2 N .%2 X2
    X2 .%2 .%2 .%2 S^3 .%2 .%2 .%2 X2""", moves=21, goals="box granite", colours="rbygp"), hard=True)

level("Breakfast first", "Сначала завтрак", tier("""
    - . . . . . . -
    . . . . . . . .
    . . . . . . . .
    E E E . . . . .
    . . . . . . . .
    . C4 . . . . C4 .
    . - - - - - - .""", moves=16, goals="cake", colours="byog"), tier("""
    . . . . . . - -
    . . . . . . . .
    . C3 . . C3 . - .
    . . . . . . - .
    . . C4 C4 . . . .
    - . . . . - - -""", moves=19, goals="cake b20", colours="byog"))

level("Waiting for a hug", "Жду, когда обнимут", tier("""
    - . K . - . K . -
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . . . . . -
    - - . . . . . - -
    - - - . E^2 . - - -""", moves=21, goals="b15 g15", colours="bygow",
    hearts=[[(4, 1), (4, 2), (4, 3), (4, 4), (4, 5), (4, 6), (4, 7)], [(5, 2), (5, 3), (5, 4), (5, 5), (5, 6)]]))

level("Can't see a thing", "Ничего не видно", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . .~1 .~1 . . . .~2 .~2 .
    . .~1 .~1 . . . .~2 .~2 .
    . . . . E^2 . . . .
    X . W X - X W . X
    - X X - - - X X -""", moves=21, goals="box b20", colours="rbygo"))

level("I'm overgrown", "Я заросла", tier("""
    - - . . . . . - -
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    U . . . . . . . U
    U U . . . . . U U
    U U U . . . U U U""", moves=28, goals="bush y25", colours="rbyop"))

level("Still Monday", "Всё ещё понедельник", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . .~1 .~1 . . . .~2 .~2 .
    U X2 C4 X E^2 X C4 X2 U
    U U X2 X2 Lo^2 X2 X2 U U""", moves=25, goals="bush cake box", colours="rbyop"), hard=True)

level("Can't find my keys", "Ключи куда-то делись", tier("""
    - - . . . . . - -
    - . . . . . . . -
    - . Z . Z . Z . -
    - . . . . . . . -
    - - . . . . . - -
    - - . . . . . - -
    - . . . . . . . -
    .! .! .! .! .! .! .! .! .!""", moves=25, goals="p20", colours="rbgpw"))

level("They're vacuuming again", "Опять пылесосят", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    #2 #2 #2 #2 #2 #2 #2 #2 .
    . #2 #2 #2 #2 #2 #2 #2 #2""", moves=21, goals="rocket2 ground", colours="rbyop",
    rockets=[((5, 8), LEFT, "b", 18), ((6, 0), RIGHT, "r", 18)]))

level("Ducks got in first", "Ванну заняли утки", tier("""
    . . . - - - . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . E . . . .
    . . . . S . . . .
    - . . . . . . . -
    - . - - - - - . -""", moves=24, goals="b20", colours="rbgpo", pools=[((4, 1), 4), ((4, 6), 4)]))

level("The lights are out", "Свет не включили", tier("""
    - - . . . . . - -
    - . . . . . . . -
    . . . J2 . J2 . . .
    . . J2 . Ly . J2 . .
    . . . J2 . J2 . . .
    - . . . . . . . -
    - - . . . . . - -
    - - - . . . - - -""", moves=22, goals="jar y20", colours="rbygo"))

level("Two Mondays", "Два понедельника", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    #1 #1 #1 N K N #1 #1 #1
    #1 #1 #1 . E . #1 #1 #1""", moves=18, goals="ground granite", colours="kbyop"), tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    .% .% C2 .% .% .% C2 .% .%
    .% .%2 .% .% .%2 .% .% .%2 .%
    .% .%2 .% .% .%2 .% .% .%2 .%""", moves=20, goals="cake", colours="kbyop"), hard=True)

level("I know a shortcut", "Я знаю короткий путь", tier("""
    . . . . - - - - -
    . . . . - . . . .
    . . . . - . . . .
    . . . . - . . . .
    . . . . - .%2 .%2 .%2 .%2
    . . . . - .%2 .%2 .%2 .%2
    . . . . - .%2 E^2%2 S^2%2 .%2
    - - - - - .%2 .%2 .%2 .%2""", moves=17, colours="kbyg",
    portals=[((6, 0), (1, 5)), ((6, 1), (1, 6)), ((6, 2), (1, 7)), ((6, 3), (1, 8))]))

level("The ivy's holding me", "Меня держит плющ", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . . . . . -
    - . .@ .@ . .@ .@ . -
    - - .@ .@ . .@ .@ - -""", moves=23, goals="vine p20", colours="rbyp"))

level("Nothing to wear", "Нечего надеть", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . B2 . B2 . B2 . B2 .
    . . . . . . . . .
    . . B2 . B2 . B2 . .
    . . . . . . . . .
    . - - - - - - - .""", moves=24, goals="jewelry o25", colours="rbygo"))

level("The party isn't over", "Праздник не кончился", tier("""
    - - - - Lr - - - -
    - - - . . . - - -
    - - . . . . . - -
    - . . V2 . V2 . . -
    . . . . . . . . .
    . . . . V2 . . . .
    P P . . . . . P P
    P P . S^2 E^2 . . P P""", moves=19, goals="pinata cupcake2", colours="rbygo"))

level("The longest Monday", "Самый длинный понедельник", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    .% .% .% X . X .% .% .%
    .%2 J2 .% X2 . X2 .% J2 .%2
    .%2 .%2 .%2 X2 N X2 .%2 .%2 .%2
    #3 #3 #3 #3 - #3 #3 #3 #3""", moves=32, goals="ground box jar", colours="rbyop"), hard=True)
