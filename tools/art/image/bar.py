"""The backs of drawn cards in the colours of the three rarities: the red back of frames.py, lacquered anew."""

import pathlib

IMAGES = pathlib.Path(__file__).resolve().parents[3] / "assets/image"
RED = ("#a23527", "#7c231a", "#571610", "#4c120c")  # the field from top to bottom, and the medallion
LACQUERS = {
    "blue": ("#3f6fae", "#2a4c82", "#1b3158", "#152744"),
    "purple": ("#8a4cc0", "#623092", "#401c64", "#33154f"),
    "gold": ("#f0b63e", "#c9851f", "#8f5512", "#74400c"),
}

if __name__ == "__main__":
    for name, colours in LACQUERS.items():
        picture = (IMAGES / "frames/card_back.svg").read_text()
        for old, new in zip(RED, colours):
            picture = picture.replace(old, new)
        (IMAGES / f"frames/card_back_{name}.svg").write_text(picture)
