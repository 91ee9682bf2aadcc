"""One name for one thing in all texts, and marks as their language writes them."""
import re

from builder.built import fault
from builder.modules import PACK

# What somebody may call a thing, and the name that all texts have for it
NAMES = {
    "en": {
        r"rubbish|garbage|trash": "waste paper, or a bin",
        r"special (piece|block)s?": "specials",
        r"episodes?": "story",
        r"ad-free|no ads": "season ticket, or without a video",
        r"free hearts": "unlimited hearts",
        r"touch": "tap",
        r"waiting time": "waiting period",
    },
    "ko": {
        "램프": "전등",
        "동네": "마을",
        "비스킷": "과자",
        "에피소드": "스토리",
        "쓰레기 (버리|치우)": "폐지",
        "광고 제거": "정기권",
        "아이스 무제한": "로켓 아이스크림",
        "순위표": "랭킹",
    },
    "jp": {
        "特殊ピース|スペシャル": "特殊ブロック",
        "お話": "ストーリー",
        "エピソード|最初の章|第[0-9一二三]章": "ストーリー, チャプター",
        "全部もらう|一括受取": "まとめて受け取る",
        "待機期間": "猶予期間",
        "手数が[0-9]": "手",
        "お菓子": "ビスケット",
        "ネコ": "猫",
        "ニックネーム": "名前",
        "(?<!下)僕|俺": "ぼく, おれ",
    },
}
JAPANESE = r"[\u3001-\u30ff\u4e00-\u9fff]"
HALF_WIDTH = re.compile(rf"{JAPANESE} ?[!?,:;.()]|[!?,:;()] ?{JAPANESE}")


def wrong_particles(names):
    """Korean particles follow the last sound of a name: finds one that belongs to the other kind of ending."""
    names = [name for name in names if "가" <= name[-1] <= "힣"]
    closed = {name for name in names if (ord(name[-1]) - ord("가")) % 28}  # they end with a consonant
    cases = f"(?:{'|'.join(closed)})[가를는와]|(?:{'|'.join(set(names) - closed)})[은을과]"
    return re.compile(rf"(?<![가-힣])(?:{cases})(?![가-힣])")


def check_text(where, language, text):
    for pattern, name in NAMES[language].items():
        if found := re.search(rf"\b({pattern})\b" if language == "en" else pattern, text, re.IGNORECASE):
            fault(where, f"“{found[0]}”, where others say {name}")
    wrong, right = ("…", "...") if language == "en" else ("...", "…")  # the font's … hangs in the middle of a line
    if wrong in text:
        fault(where, f"{wrong}: write {right}")
    if language == "jp" and (found := HALF_WIDTH.search(text)):
        fault(where, f"“{found[0]}” has a mark of half width")


def check(pack):
    people = {words["ko"] for key, words in pack.texts.items() if key.startswith("employee_name_")}
    particles = wrong_particles(people | {"루모", "마을"})

    def check_page(where, language, text):
        check_text(where, language, text)
        if language == "ko" and (found := particles.search(text)):
            fault(where, f"“{found[0]}” has the particle of another ending")

    for key, words in pack.texts.items():
        for language, text in words.items():
            check_page(f"string {key}, {language}", language, text)
    for page in sorted((PACK / "files").rglob("*.html")):
        text = page.read_text("utf-8")
        language = {"ja": "jp"}.get(spoken := re.search(r'lang="(\w+)"', text)[1], spoken)
        check_page(page.name, language, re.sub(r"<[^>]*>", " ", text))
