"""The settings hold what the phone's services expect, and the desktop's store has a price for every product."""
import re

from builder.built import fault

FORMS = {
    **{f"achievement.{number}": ".{18}" for number in range(5)},
    **{f"leaderboard.{number}": ".{18}" for number in range(2)},
    "community_client_id": ".{20}",
    "community_client_secret": ".{10}",
    "community_number": r"\d{8}",
    "attribution_token": ".{6}",
    "version": ".+",
    "version_string": ".+",
}


def check(pack):
    text = (pack.out / "res/settings.ini").read_text()
    settings = dict(re.findall(r"^([^#=\s]+) *= *(.*)$", text, re.MULTILINE))
    for name, form in FORMS.items():
        if not re.fullmatch(form, settings.get(name, "")):
            fault("settings.ini", f"{name} doesn't have the form {form}")
    for index, product in pack.sheets["shop_ad"].named("gp_iap_id"):
        if not settings.get(f"price.{product}"):
            fault(f"shop_ad {index}", f"settings.ini has no line 'price.{product} = ...'")
