"""The levels of the garden, in the order in which they are played. signs.py tells what the signs mean.

A name is an excuse for staying in bed. Each level shows one new thing, the next ones mix it with what is known.
"""
from signs import DOWN, LEFT, RIGHT, UP, belt

LEVELS = []


def tier(drawing, **plan):
    """A board; signs.py says what can be planned."""
    return drawing, plan


def level(name, russian_name, *boards, hard=False):
    LEVELS.append((name, russian_name, list(boards), hard))


level("Good morning", "Доброе утро", tier("""
    - y g y g y -
    g y b b b y g
    y b k k k b y
    g g b b b g g
    k k y b y k k
    y y g k g y y
    - g k k k g -""", moves=25, goals="k18 b18", colours="kbyg"))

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
    X2 W X . E . X W X2
    X2 X2 X2 X3 X3 X3 X2 X2 X2""", moves=27, goals="box", colours="obgk"))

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
    - - . . . . . - -""", moves=26, goals="box $12 r24", colours="rbgp"))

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
    . . . o o o . . .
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
    - . . . N . . . -
    - . N N E^ N N . -
    - . N N N N N . -
    - . . . . . . . -
    . . . . . . . . .""", moves=25, goals="granite o20", colours="obyk"))

level("Monday", "Понедельник", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    X .^ .^ . . . .^ .^ X
    X .^2 .^2 .^ . .^ .^2 .^2 X
    #2 #1 #1 #1 E #1 #1 #1 #2
    #2 #2 #2 #1 #1 #1 #2 #2 #2""", moves=27, goals="ground box ice", colours="rbyop"), hard=True)

level("Foxes took my blanket", "Лисы утащили одеяло", tier("""
    b o g o r o y o b
    o b o g o y o b o
    b o g o r o y o b
    o b o g o y o b o
    b o g o r o y o b
    o b o g o y o b o
    b o g E r o y o b""", moves=24, goals="o45 b25", colours="obgry"))

level("Tangled in the sheets", "Запуталась в простыне", tier("""
    . . . . . . . . .
    . . . . . . . . .
    y b y b r b y g y
    b& b& b& r& r& r& g& g& g&
    _ _ _ _ _ _ _ _ _
    _ _ _ _ _ _ _ _ _
    X _ X _ X _ X _ X
    X X2 X X2 X X2 X X2 X""", moves=24, goals="box b20", colours="rbyg"))

level("The pillow's sticky", "Подушка не отпускает", tier("""
    . . - . . . - . .
    . . . . . . . . .
    . . . . . . . . .
    - . . .* .* .* . . -
    . . . .* .* .* . . .
    . . . . . . . . .
    . . - . . . - . .""", moves=27, colours="bgrp"))

level("Breakfast first", "Сначала завтрак", tier("""
    - . . . . . . -
    . . . . . . . .
    . . . . . . . .
    E E E . . . . .
    . . . . . . . .
    . C4 . . . . C4 .
    . - - - - - - .""", moves=18, goals="cake", colours="byog"), tier("""
    - - - . . - - -
    - - . . . . - -
    - . . . . . . -
    - . C3 . . C3 . -
    . . . . . . . .
    . . C4 E^ E^ C4 . .
    . . . . . . . .""", moves=18, goals="cake", colours="byog"))

level("Waiting for a hug", "Жду, когда обнимут", tier("""
    - . K . - . K . -
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . . . . . -
    - - . . . . . - -
    - - - . E^2 . - - -""", moves=19, goals="b18 g18", colours="bgow",
    hearts=[[(4, 1), (4, 2), (4, 3), (4, 4), (4, 5), (4, 6), (4, 7)], [(5, 2), (5, 3), (5, 4), (5, 5), (5, 6)]]))

level("Just made the bed", "Только что заправила кровать", tier("""
    g g r g r g r g r
    b y b y b y b y b
    g r g r g r g r g
    y b y b y b y b y
    r g r g r g r g r
    b y b y b y b y b
    g r g r g r g r g
    X W X X X X X W X""", moves=29, goals="box r25 b25", colours="rbgy"))

level("Monday again", "Опять понедельник", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    X .%2 .%2 .%2 . .%2 .%2 .%2 X
    X2 .%2 N .%2 E^3 .%2 N .%2 X2
    X2 .%2 .%2 .%2 S^3 .%2 .%2 .%2 X2""", moves=23, goals="box granite", colours="rbygp"), hard=True)

level("My bed has lumps", "В кровати какие-то комки", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    .= .= .= .= .= .= .= .= .=
    .= .= .= .= .= .= .= .= .=
    .= .= .= .= .= .= .= .= .=
    . - - - - - - - .""", moves=20, colours="rbow",
    topazes=[((4, 1), 2, 2), ((5, 4), 1, 1), ((4, 6), 1, 2), ((5, 7), 2, 2)]))

level("Can't see a thing", "Ничего не видно", tier("""
    - - - . . . - - -
    - . . . . . . . -
    . . . . . . . . .
    . .~1 .~1 . . . .~2 .~2 .
    . .~1 .~1 . . . .~2 .~2 .
    . . . . E^2 . . . .
    X X X X X X X X X
    - X W X - X W X -""", moves=18, goals="b20 box", colours="rbyg"))

level("Which way is out?", "А где тут выход?", tier("""
    . . . . #1 . . . .
    . . . . #1 . . . .
    . . . . #1 . . . .
    . . . . #1 . . . .
    #1 #1 #1 #1 #1 #1 #1 #1 #1
    . . . . #1 . . . .
    . . . . #1 . . . .
    . . E^ . #1 . E^ . .
    X X X X #1 X X X X""", moves=20, goals="ground box", colours="rbyo"))

level("They're vacuuming again", "Опять пылесосят", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . #1 #2 #1 #2 #1 #2 #1 #2
    #2 #1 #2 #1 #2 #1 #2 #1 .
    . #1 #2 #1 #2 #1 #2 #1 #2""", moves=16, goals="rocket3 ground", colours="rbyo",
    rockets=[((4, 0), RIGHT, "y", 16), ((5, 8), LEFT, "b", 16), ((6, 0), RIGHT, "r", 16)]))

level("Still Monday", "Всё ещё понедельник", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . .~1 .~1 . . . .~2 .~2 .
    N X C3 X E^2 X C3 X N
    X X2 X X2 Lo^2 X2 X X2 X""", moves=23, goals="granite cake box", colours="rbyop"), hard=True)

level("Ducks got in first", "Ванну заняли утки", tier("""
    . . . - - - . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . E^2 K^ . E . K^ E^2 .
    - . . . S . . . -
    - . . - - - . . -""", moves=19, goals="b20", colours="rbgo", pools=[((7, 1), 4), ((7, 6), 4)]))

level("The lights are out", "Свет не включили", tier("""
    - - . . . . . - -
    - . . . . . . . -
    . . . J2 . J2 . . .
    . . J2 . Ly . J2 . .
    . . . J2 . J2 . . .
    - . . . . . . . -
    - - . . . . . - -
    - - - . . . - - -""", moves=17, goals="jar y20", colours="rbyg"))

level("I know a shortcut", "Я знаю короткий путь", tier("""
    . . . . - - - - -
    . . . . - b b . .
    . . . . - . . . .
    . . . . - . . . .
    . . . . - .%2 .%2 .%2 .%2
    . . . . - .%2 .%2 .%2 .%2
    . . . . - .%2 E^2%2 S^2%2 .%2
    - - - - - .%2 .%2 .%2 .%2""", moves=20, colours="kbyg",
    portals=[((6, 0), (1, 5)), ((6, 1), (1, 6)), ((6, 2), (1, 7)), ((6, 3), (1, 8))]))

level("The neighbours had fireworks", "Соседи пускали салют", tier("""
    - - - . . . - - -
    - - . . . . . - -
    . . . . . . . . .
    . . . . . . . . .
    X . W . . . W . X
    X2 X X W . W X X X2
    X2 W X X2 W X2 X W X2
    X3 X2 X2 W X2 W X2 X2 X3""", moves=23, goals="box fireworks", colours="rbyo"))

level("I'm overgrown", "Я заросла", tier("""
    - - . . . . . - -
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    U . . . . . . . U
    U U . . . . . U U
    U U U . . . U U U""", moves=28, goals="bush y15", colours="rbyop"))

level("The longest Monday", "Самый длинный понедельник", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    .% .% .% X . X .% .% .%
    .%2 J2 .% X2 . X2 .% J2 .%2
    .%2 .%2 .%2 X2 N X2 .%2 .%2 .%2
    #3 #3 #3 #3 - #3 #3 #3 #3""", moves=37, goals="ground box jar", colours="rbyop"), hard=True)

level("Can't find my keys", "Ключи куда-то делись", tier("""
    - - . . . . . - -
    - . . . . . . . -
    - . Z . Z . Z . -
    - . . . . . . . -
    - - . . . . . - -
    - - . . . . . - -
    - . . . . . . . -
    .! .! .! .! .! .! .! .! .!""", moves=27, goals="p28", colours="rbpw"))

level("The ivy's holding me", "Меня держит плющ", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    .@ . . . . . . . .@
    .@ .@ . . . . . .@ .@
    .@ .@ .@ - - - .@ .@ .@""", moves=30, goals="vine p20", colours="rbyp"))

level("Nothing to wear", "Нечего надеть", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . B2 B1 B2 . B2 B1 B2 .
    . . . . . . . . .
    . B1 B2 B1 . B1 B2 B1 .
    . . . . . . . . .
    . - - - - - - - .""", moves=22, goals="jewelry o25", colours="rbyo"))

level("The merry-go-round won't stop", "Карусель не останавливается", tier("""
    - . . . . . . . -
    . S . . K . . S .
    . . . . . . . . .
    . . . X X X . . .
    . E . X Lb X . E .
    . . . X X X . . .
    . . . . . . . . .
    . S . . K . . S .
    - . . . . . . . -""", moves=18, goals="box r40 o40", colours="rbyo",
    belts=[belt((1, 1), (1, 7), (7, 7), (7, 1))]))

level("The party isn't over", "Праздник не кончился", tier("""
    - - - - Lr - - - -
    - - - . . . - - -
    - - . . . . . - -
    - . . V2 . V2 . . -
    . . . . . . . . .
    . . . . V2 . . . .
    P P . . . . . P P
    P P . S^2 E^2 . . P P""", moves=20, goals="pinata cupcake2", colours="rbyg"))

level("Two Mondays", "Два понедельника", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    #1 #1 #1 N K N #1 #1 #1
    #1 #1 #1 . E . #1 #1 #1""", moves=19, goals="ground granite", colours="kbyop"), tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    .% .% C2 .% .% .% C2 .% .%
    .% .%2 .% .% .%2 .% .% .%2 .%
    .% .%2 .% .% .%2 .% .% .%2 .%""", moves=21, goals="cake", colours="kbyop"), hard=True)

level("Flowers aren't up either", "Цветы тоже ещё спят", tier("""
    - T . . T . . T -
    . . . . . . . . .
    $ $ . . . . . $ $
    $ $ . . . . . $ $
    #b #b #b . #r . #p #p #p
    #b #b #b #r #r #r #p #p #p
    - _! - _! _! _! - _! -""", moves=30, goals="$8", colours="rbpo",
    hearts=[[(4, 3), (4, 4), (4, 5)]]))

level("I'm in my shell", "Я в домике", tier("""
    - - . . . . . - -
    - . . . . . . . -
    . . O2 . B1 . O2 . .
    . . . . . . . . .
    .= O2= .= B2= E^= B2= .= O2= .=
    .= .= .= .= .= .= .= .= .=
    .= .= O2= .= B1= .= O2= .= .=
    - . . . . . . . -
    - - . . . . . - -""", moves=25, goals="shell jewelry", colours="rbyo",
    topazes=[((4, 0), 2, 1), ((5, 3), 3, 1), ((4, 7), 2, 2)]))

level("The honey got out", "Мёд сбежал", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . H2 . . . H2 . .
    . . . . . . . . .
    . . . . H2 . . . .
    . . . . . . . . .
    P P . . . . . P P
    P P . . . . . P P""", moves=32, goals="cupcake2", colours="bgrp",
    hearts=[[(7, 2), (7, 3), (7, 4), (7, 5), (7, 6)]]))

level("The lift's stuck", "Лифт застрял", tier("""
    . . . . - - - - -
    . Z . Z - . . . .
    . . . . - . . . .
    y y b b - . . . .
    y& y& b& b& - . . . .
    _ _ _ _ - X . . X
    _ _ _ _ - .@ E^ E^ .@
    - - - - - .! .! .! .!""", moves=25, goals="vine box", colours="rbyo",
    portals=[((6, 0), (1, 5)), ((6, 1), (1, 6)), ((6, 2), (1, 7)), ((6, 3), (1, 8))]))

level("All at once, later", "Потом, всё разом", tier("""
    - - . . . . . - -
    - . . . . . . . -
    . . . . . . . . .
    . . Lr^ Lb^ . E^ E^ . .
    . . . V2 . V2 . . .
    . . S^ E^ . K^ Lo^ . .
    . . . V2 . V2 . . .
    - . . . . . . . -
    - - . . . . . - -""", moves=17, goals="pinata rocket3", colours="rboy",
    rockets=[((6, 0), RIGHT, "r", 40), ((6, 8), LEFT, "b", 40), ((8, 4), UP, "y", 40)]))

level("A week of Mondays", "Неделя понедельников", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . O2 . O2 . O2 . O2 .
    . . . . E^2 . . . .
    U . . X2 Lo^2 X2 . . U
    U . . X3 X2 X3 . . U""", moves=27, goals="bush shell box", colours="rbwop",
    pools=[((6, 1), 2), ((6, 6), 2)]), hard=True)
