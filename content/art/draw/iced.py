"""The still pictures that are shown inside ice, a little smaller; the board asks for them by these names."""
from bonuses import PICTURES as BONUSES
from brush import Brush
from blockers import souvenir
from marbles import PICTURES as MARBLES

INSIDE = {
    **{f"{animal.replace('_', '-')}_static": MARBLES[f"pieces/marble_{animal}"]
       for animal in ("pig", "red_bird", "mouse", "owl", "cat", "chicken", "rabbit", "frog", "fox", "coin")},
    "chameleon_iced": MARBLES["pieces/marble_chameleon"],
    "souvenir_static": souvenir,
    **{f"evo_bomb-{size}": BONUSES[f"pieces/evo_bomb_{size}"] for size in ("random", 2, 3, 4)},
    "spring_iced_hor": BONUSES["pieces/spring_horizontal"],
    "spring_iced_vert": BONUSES["pieces/spring_vertical"],
    "kite_static": BONUSES["pieces/kite_bonus"],
    "lightning_static": BONUSES["pieces/lightning"],
}


def smaller(paint):
    return lambda: Brush().absorb(paint(), "scale(.9)")


PICTURES = {"iced/" + name: smaller(paint) for name, paint in INSIDE.items()}
