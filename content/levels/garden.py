"""The levels of the garden, in the order in which they are played. draw.py tells what the signs mean.

A name is an excuse for staying in bed. Each level shows one new thing, the next ones mix it with what is known.
"""
from draw import DOWN, LEFT, RIGHT, UP, belt, tier

LEVELS = []


def level(name, *boards, hard=False):
    LEVELS.append((name, list(boards), hard))


level("Good morning", tier("""
    - . . . . . -
    . . . . . . .
    . . . . . . .
    . . . . . . .
    . . . . . . .
    . . . . . . .
    - . . . . . -""", moves=22, goals="k25 b25", colours="kbyg"))

level("Not my alarm", tier("""
    - . . - - - . . -
    . . . . . . . . .
    - . . . . . . . -
    - . . . E . . . -
    - . . . . . . . -
    - . E . . . E . -
    - - . . . . . - -
    - . - - - - - . -""", moves=20, goals="bomb3 y36", colours="rbyg"))

level("One more dream", tier("""
    - - . . . . - - -
    - . . . . . . . -
    . . . . . . . . .
    . . K K . E E . .
    . . . . . . . . .
    - . . . . . . . -""", moves=16, goals="p15 y15", colours="wpyg"), tier("""
    - - - . . . - - -
    - . . . . . . . -
    . . . . . . . . .
    . . S I . L K . .
    . . . . . . . . .
    - . . . . . . . -
    - - - . . . - - -""", moves=18, goals="g18 w18", colours="wpyg"))

level("Nothing's unpacked", tier("""
    . . . . . . . .
    . . . . . . . .
    . . . . . . . .
    . . X X X X . .
    X . X W W X . X
    X X X2 X2 X2 X2 X X""", moves=18, goals="box", colours="rbyg"))

level("My bed's in bloom", tier("""
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    #1 . . . . . . . #1
    #2 . . . E . . . #2
    #2 #1 #1 #1 #1 #1 #1 #1 #2
    #3 #2 #1 #1 #1 #1 #1 #2 #3
    #1 - - - - - - - #1""", moves=26, goals="ground", colours="rbyo"))

level("Cold feet", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . .^ . . . . . .^ .
    .^ .^ .^ . . . .^ .^ .^
    .^ .^2 .^ - - - .^ .^2 .^
    .^2 .^ .^2 - - - .^2 .^ .^2""", moves=26, goals="ice", colours="bgpy"))

level("Careful, it's fragile", tier("""
    . . T . T . T . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . . . . . -
    - . X . X . X . -
    - .! X! .! X! .! X! .! -""", moves=26, goals="y25", colours="rbyg"))

level("Still counting coins", tier("""
    - - . . . . . - -
    - . . $ $ $ . . -
    . . $ . . . $ . .
    . $ . X X X . $ .
    . $ . X L X . $ .
    . $ . X X X . $ .
    . . $ . . . $ . .
    - . . $ $ $ . . -
    - - . . . . . - -""", moves=28, goals="box r24 g24", colours="rbyg"))

level("Snowed in", tier("""
    - - - . . . - - -
    - - . . . . . - -
    - . . . . . . . -
    . . . . . . . . .
    - . .% .% .% .% .% . -
    - .% .%2 .%2 .%2 .%2 .%2 .% -
    .% .%2 .%2 .%2 E%2 .%2 .%2 .%2 .%""", moves=23, colours="bpygw"))

level("Just turning over", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . . . . . -""", moves=19, goals="o25 p25", colours="pygo",
    belts=[belt((1, 1), (1, 7), (5, 7), (5, 1))]), tier("""
    - . . . - . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . X X X . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . - . . . -""", moves=19, goals="y25 box", colours="pygo",
    belts=[belt((1, 1), (5, 1), (5, 3), (1, 3)), belt((1, 5), (1, 7), (5, 7), (5, 5))]))

level("My pillow's a rock", tier("""
    . . . . . . . . .
    - . . . . . . . -
    - . . N N N . . -
    - . N N N N N . -
    - . . N N N . . -
    - . . . . . . . -
    . . . . . . . . .""", moves=26, goals="granite r20", colours="rbyg"))

level("Monday", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    X .^ .^ . . . .^ .^ X
    X .^2 .^2 .^ . .^ .^2 .^2 X
    #2 #1 #1 #1 E #1 #1 #1 #2
    #2 #2 #2 #1 #1 #1 #2 #2 #2""", moves=21, goals="ground box ice", colours="rbygp"), hard=True)

level("Tangled in the sheets", tier("""
    . . . . . . . . .
    . . . . . . . . .
    . .& . . . . . .& .
    - . .& . . . .& . -
    - . . .& .& .& . . -
    . . .& . . . .& . .
    .% .% .% E .% .% .% .% .%""", moves=18, goals="o15", colours="rbyog"))

level("The pillow's sticky", tier("""
    - - . . . . . - -
    - - . . . . . - -
    - . . . . . . . -
    . . . . . . . . .
    . . . .* .* .* . . .
    . . . .* .* .* . . .
    - . . . . . . . -""", moves=21, colours="ybgr"))

level("Monday again", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    .& .% .% .% . .% .% .% .&
    X2 .%2 N .%2 E&2 .%2 N .%2 X2
    X2 .%2 .%2 .%2 S&2 .%2 .%2 .%2 X2""", moves=21, goals="box granite", colours="rbygp"), hard=True)

level("Breakfast first", tier("""
    - . . . . . . -
    . . . . . . . .
    . . . . . . . .
    E E E . . . . .
    . . . . . . . .
    . C4 . . . . C4 .
    . - - - - - - .""", moves=14, goals="cake", colours="rbyo"), tier("""
    . . . . . . - -
    . . . . . . . .
    . C3 . . C3 . - .
    . . . . . . - .
    . . C4 C4 . . . .
    - . . . . - - -""", moves=17, goals="cake r20", colours="rbyo"))

level("Waiting for a hug", tier("""
    - . . . - . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . . . . . -
    - - . . . . . - -
    - - - . . . - - -""", moves=21, goals="r15 b15", colours="rbykg",
    hearts=[[(4, 1), (4, 2), (4, 3), (4, 4), (4, 5), (4, 6), (4, 7)], [(5, 2), (5, 3), (5, 4), (5, 5), (5, 6)]]))

level("Can't see a thing", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . .~1 .~1 . . . .~2 .~2 .
    . .~1 .~1 . . . .~2 .~2 .
    . . . . . . . . .
    X . X X - X X . X
    - X X - - - X X -""", moves=29, goals="box b30", colours="rbygo"))

level("I'm overgrown", tier("""
    - - . . . . . - -
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    U . . . . . . . U
    U U . . . . . U U
    U U U . . . U U U""", moves=26, goals="bush y25", colours="rbygo"))

level("Still Monday", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . .~1 .~1 . . . .~2 .~2 .
    U X2 C3 X E X C3 X2 U
    U U X2 X2 L X2 X2 U U""", moves=21, goals="bush cake box", colours="rbygp"), hard=True)

level("Can't find my keys", tier("""
    - - . . . . . - -
    - . . . . . . . -
    - . Z . Z . Z . -
    - . . . . . . . -
    - - . . . . . - -
    - - . . . . . - -
    - . . . . . . . -
    .! .! .! .! .! .! .! .! .!""", moves=25, goals="y20", colours="rbygo"))

level("Waiting for lift-off", tier("""
    - - - . . . - - -
    - - . . . . . - -
    - . . . . . . . -
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . X X X . . .
    . - X2 X2 X2 X2 X2 - .""", moves=23, goals="rocket2 box", colours="rbygo",
    rockets=[((6, 1), UP, "r", 18), ((6, 7), UP, "b", 18)]))

level("Ducks got in first", tier("""
    . . . - - - . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . . . . . -
    - . - - - - - . -""", moves=29, goals="b25", colours="rbygo", pools=[((3, 1), 3), ((3, 6), 3)]))

level("The lights are out", tier("""
    - - . . . . . - -
    - . . . . . . . -
    . . . J2 . J2 . . .
    . . J2 . . . J2 . .
    . . . J2 . J2 . . .
    - . . . . . . . -
    - - . . . . . - -
    - - - . . . - - -""", moves=20, goals="jar y20", colours="rbygo"))

level("Two Mondays", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    #1 #1 #1 . N . #1 #1 #1
    #1 #1 #1 . N . #1 #1 #1""", moves=14, goals="ground granite", colours="rbygp"), tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    .% .% C2 .% .% .% C2 .% .%
    .% .%2 .% .% .%2 .% .% .%2 .%
    .% .%2 .% .% .%2 .% .% .%2 .%""", moves=16, goals="cake", colours="rbygp"), hard=True)

level("I know a shortcut", tier("""
    . . . . - - - - -
    . . . . - . . . .
    . . . . - . . . .
    . . . . - . . . .
    . . . . - .% .% .% .%
    . . . . - .%2 .%2 .%2 .%2
    . . . . - .%2 .%2 .%2 .%2
    - - - - - .% .% .% .%""", moves=16, colours="rbyg",
    portals=[((6, 0), (1, 5)), ((6, 1), (1, 6)), ((6, 2), (1, 7)), ((6, 3), (1, 8))]))

level("The ivy's holding me", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    - . . . . . . . -
    - . .@ .@ . .@ .@ . -
    - - .@ .@ . .@ .@ - -""", moves=33, goals="vine p20", colours="rbygp"))

level("Nothing to wear", tier("""
    - . . . . . . . -
    . . . . . . . . .
    . B2 . B2 . B2 . B2 .
    . . . . . . . . .
    . . B2 . B2 . B2 . .
    . . . . . . . . .
    . - - - - - - - .""", moves=27, goals="jewelry p30", colours="rbygp"))

level("The party isn't over", tier("""
    - - - - . - - - -
    - - - . . . - - -
    - - . . . . . - -
    - . . V2 . V2 . . -
    . . . . . . . . .
    . . . . V2 . . . .
    P P . . . . . P P
    P P . . . . . P P""", moves=23, goals="pinata cupcake2", colours="rbygo"))

level("The longest Monday", tier("""
    . - . - . - . - .
    . . . . . . . . .
    . . . . . . . . .
    . . . . . . . . .
    .% .% .% X . X .% .% .%
    .%2 J2 .% X2 . X2 .% J2 .%2
    .%2 .%2 .%2 X2 N X2 .%2 .%2 .%2
    #3 #3 #3 #3 - #3 #3 #3 #3""", moves=27, goals="ground box jar", colours="rbygp"), hard=True)
