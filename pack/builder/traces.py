"""Tells whether a function would still give the same for the same arguments."""
import hashlib
import sys
from pathlib import Path
from types import CodeType, FunctionType, ModuleType

from .modules import PACK


def trace(function, args):
    """Changes with what the function does, with all of ours that it names, however far away, and with the arguments.

    Comments, descriptions and functions that it doesn't name change nothing."""
    reader = _Reader()
    told = reader.tell((function, args))
    return hashlib.sha256(f"{told}{sorted(reader.found.items())}".encode()).hexdigest()


class _Reader:
    def __init__(self):
        self.found = {}  # our functions and classes by name, and what is told of them

    def tell(self, value):
        value = getattr(value, "__wrapped__", value)  # of a function that is cached
        if isinstance(value, (str, bytes)):
            return repr(value)
        if isinstance(value, dict):
            return self.tell(list(value.items()))
        if isinstance(value, (list, tuple)):
            return f"[{','.join(map(self.tell, value))}]"
        if isinstance(value, (set, frozenset)):
            return f"{sorted(map(self.tell, value))}"
        if isinstance(value, ModuleType):
            return value.__name__
        if isinstance(value, (FunctionType, type)):
            name = f"{value.__module__}.{value.__qualname__}"
            if name not in self.found and _is_ours(sys.modules[value.__module__]):
                self.found[name] = ""  # it may name itself
                self.found[name] = (self.of_class if isinstance(value, type) else self.of_function)(value)
            return name
        text = repr(value)
        if " at 0x" in text:
            raise ValueError(f"nobody can tell when {text} changes")
        return text

    def of_class(self, made):
        return self.tell([made.__bases__, {name: one for name, one in vars(made).items() if type(one) is FunctionType}])

    def of_function(self, function):
        names = _names_in(function.__code__)
        spaces = [function.__globals__]
        spaces += [vars(one) for name in names if isinstance(one := spaces[0].get(name), ModuleType) and _is_ours(one)]
        used = sorted(f"{name} {self.tell(space[name])}" for space in spaces for name in names if name in space)
        bound = [cell.cell_contents for cell in function.__closure__ or ()]
        return self.tell([self.of_code(function.__code__, function.__doc__), used, bound, function.__defaults__])

    def of_code(self, code, description=None):
        constants = [one for one in code.co_consts if one is None or one != description]
        return [
            code.co_code,
            code.co_names,
            [self.of_code(one) if isinstance(one, CodeType) else one for one in constants],
        ]


def _names_in(code):
    return set(code.co_names).union(*(_names_in(one) for one in code.co_consts if isinstance(one, CodeType)))


def _is_ours(module):
    return Path(getattr(module, "__file__", None) or "/").is_relative_to(PACK.parent)
