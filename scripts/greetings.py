"""For scripts that play from outside: what greets a player in the room comes before all that he wants there."""
import sys

CLOSING = ("CloseClicked", "BottomClose", "Popup.Hide", "OnClaim", "OnGetClicked", "SkipDialog", "Message.OnClick", "Hide", "OnClick")  # the best first


def close_greetings(look, do, wait):
    """Closes all of it, until the way into a level stays free. `look` and `do` take the lab's words, `wait` seconds."""
    free = 0
    for _ in range(80):
        things = [thing for window in look("screen")["windows"] for thing in window["controls"] if thing["reachable"]]
        free = free + 1 if any(thing["calls"] == "RoomManager.PlayMainLevel" for thing in things) else 0
        if free == 3:
            return
        if not free:  # else the next one may be on its way
            closing = next((thing for word in CLOSING for thing in things if word in thing["calls"]), {"x": 960, "y": 540, "w": 0, "h": 0})
            do(f"at {closing['x'] + closing['w'] // 2} {closing['y'] + closing['h'] // 2}")
        wait(1)
    sys.exit("the room stays behind its windows")
