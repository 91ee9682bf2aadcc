"""Collects what the pack consists of, makes what is new, and puts the whole in place at once."""
import fcntl
import hashlib
import json
import os
import shutil
import sys
import time
from concurrent.futures import ProcessPoolExecutor, as_completed
from functools import cache
from pathlib import Path
from types import ModuleType

from .modules import PACK

CACHE = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache") / "lumo"
STATE = "built.json"
KEEP_DAYS = 14


def plain(text):
    return text.encode() if isinstance(text, str) else text


def _sources_of(module, found):
    """The module's file and those of our own modules that it uses, however far away."""
    file = getattr(module, "__file__", None)
    if file and file not in found and Path(file).is_relative_to(PACK):
        found[file] = Path(file).read_bytes()
        for value in list(vars(module).values()):
            _sources_of(
                value if isinstance(value, ModuleType) else sys.modules.get(getattr(value, "__module__", None)), found
            )
    return found


def _make(function, args, target):
    made = function(*args)
    draft = target.with_name(f"{target.name}.{os.getpid()}")
    draft.write_bytes(made)
    draft.replace(target)


@cache
def _code_of(function):
    sources = _sources_of(sys.modules[function.__module__], {})
    return hashlib.sha256(b"".join(sources.values()) + function.__name__.encode()).digest()


def _key(function, args):
    return hashlib.sha256(_code_of(function) + repr(args).encode()).hexdigest()


def remembered(function, *args):
    """What the function gives, now: for what is needed on the way to a file. It is kept as files are."""
    target = _stored(_key(function, args))
    if not target.is_file():
        target.parent.mkdir(parents=True, exist_ok=True)
        _make(function, args, target)
    return target.read_bytes()


class Pack:
    """Each file is what a function gives for its arguments, so it is made again only when one of both changed."""

    def __init__(self):
        self.jobs = {}

    def add(self, path, function, *args):
        """The function stands at the top of its module and returns bytes."""
        if path in self.jobs:
            raise ValueError(f"{path} is made twice")
        self.jobs[path] = (function, args)

    def keys(self):
        return ((path, _key(function, args)) for path, (function, args) in self.jobs.items())

    def build(self, out, sources, finish=lambda folder: None):
        """Returns the number of files that had to be made. The old pack stays until the new one is whole and finished."""
        keys = dict(self.keys())
        made = self._make_missing(keys)
        old = load_state(out).get("files", {})
        draft = out.with_name(out.name + ".draft")
        shutil.rmtree(draft, ignore_errors=True)
        sizes = {}
        for path, key in keys.items():
            target = draft / path
            target.parent.mkdir(parents=True, exist_ok=True)
            before = out / path
            if path in old and old[path][0] == key and before.is_file() and before.stat().st_size == old[path][1]:
                os.link(before, target)
            else:
                shutil.copyfile(_stored(key), target)
            sizes[path] = [key, target.stat().st_size]
        finish(draft)
        (draft / STATE).write_text(json.dumps({"sources": sources, "files": sizes}))
        gone = out.with_name(out.name + ".old")
        shutil.rmtree(gone, ignore_errors=True)
        if out.exists():
            out.rename(gone)
        draft.rename(out)
        shutil.rmtree(gone, ignore_errors=True)
        return made

    def _make_missing(self, keys):
        missing = {key: path for path, key in keys.items() if not _stored(key).is_file()}
        if not missing:
            return 0
        _drop_unused()
        (CACHE / "made").mkdir(parents=True, exist_ok=True)
        failed = []
        with ProcessPoolExecutor() as workers:
            waiting = {workers.submit(_make, *self.jobs[path], _stored(key)): path for key, path in missing.items()}
            for done in as_completed(waiting):
                if done.exception():
                    failed.append(f"{waiting[done]}: {done.exception()}")
        if failed:
            raise RuntimeError("\n".join(sorted(failed)))
        return len(missing)


def _stored(key):
    return CACHE / "made" / key


def _drop_unused():
    """Work trees share the store; what no tree has made for two weeks goes."""
    oldest = time.time() - KEEP_DAYS * 86400
    for file in (CACHE / "made").glob("*"):
        if file.stat().st_mtime < oldest:
            file.unlink(missing_ok=True)


def load_state(out):
    try:
        return json.loads((out / STATE).read_text())
    except (OSError, ValueError):
        return {}


def is_whole(out, sources):
    """True when the pack was built from just these sources and none of its files is missing or cut."""
    state = load_state(out)
    if state.get("sources") != sources:
        return False
    try:
        return all(os.stat(out / path).st_size == size for path, (_, size) in state["files"].items())
    except OSError:
        return False


def locked(out):
    """One builder at a time for each folder. Keep the result: the lock ends with it."""
    out.parent.mkdir(parents=True, exist_ok=True)
    lock = open(out.with_name(out.name + ".lock"), "w")
    fcntl.flock(lock, fcntl.LOCK_EX)
    return lock
