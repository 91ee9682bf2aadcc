"""The people of the game, part by part. They are about 780 high and look to the left, a little towards the player.

Every part is drawn around (0, 0), the joint that it turns about. cast.py says who looks how, skeletons/people.txt lets
them move, and person(MILO, "happy") shows one standing still in a picture."""
from kit.people.cast import *
from kit.people.clothes import body
from kit.people.faces import face
from kit.people.limbs import calf, foot, hand, sleeve
from kit.people.look import EDGE, NAVY, SHOE, Look, Tone, tone
from kit.people.whole import SIZES, hair, head, held, person
