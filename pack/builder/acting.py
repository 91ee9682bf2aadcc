"""How people of a story stand and look: one rule for who speaks, one for who listens, one for who is merely there."""
from dataclasses import dataclass

GRAVE = {"sad", "sigh", "shock", "scare", "angry", "fury", "sick"}  # nobody smiles at what is said with these faces
CHEERFUL = {"smile", "smallsmile", "happy", "love", "thumbup", "friendly", "bold", "sing"}  # these end the concern
SMILING = {*CHEERFUL, "idle", "presentation", "present", "direction"}
LASTING = {"sad", "sleep", "scare", "angry"}  # what one keeps while listening
PASSING = {"resolution", "why"}  # what not even a bystander keeps
CONCERNED = "Concern_Front"
UNSMILING = {"Nora"}


@dataclass
class Person:
    at: tuple  # a tile
    pose: str
    hidden: bool = False  # a close-up leaves him out


class Conversation:
    """Since the last change of place."""

    def __init__(self):
        self.speakers, self.grave = [], False  # the latest first; whether what they say worries the others

    def answers(self, who, there):
        """The one whom he speaks to, unless he names somebody."""
        return next((one for one in self.speakers if one != who and one in there), None)

    def hear(self, who, listener, face, there):
        self.speakers = [who, listener, *(one for one in self.speakers if one != who and one in there)]
        self.grave = face in GRAVE or (self.grave and face not in CHEERFUL)

    def listening(self, pose):
        return pose if pose in LASTING else CONCERNED if self.grave else "idle"

    def moves_bystander(self, pose):
        """His smile goes at a grave word, and comes back with the next cheerful one."""
        return pose in PASSING | ({*SMILING, "shock"} if self.grave else {CONCERNED})


def across(tile):
    """How far to the right it lies on the screen."""
    return tile[0] - tile[1]


def depth(tile):
    """How far down it lies on the screen."""
    return tile[0] + tile[1]


def above(tile, tiles):
    return tile[0] - tiles, tile[1] - tiles
