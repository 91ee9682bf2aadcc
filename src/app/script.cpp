#include "app/script.h"
#include "app/solver.h"
#include "engine/settings.h"
#include <charconv>
#include <iomanip>
#include <iostream>
#include <sstream>

namespace app {
using canvas::Pilot;
using canvas::Vec2;

namespace {

struct Given {
    std::vector<float> numbers;
    std::string text;
    float number(size_t i, float otherwise = 0) const { return i < numbers.size() ? numbers[i] : otherwise; }
    Vec2 place(size_t i = 0) const { return {number(i), number(i + 1)}; }
    int finger(size_t i) const { return std::clamp(int(number(i)), 0, 9); }
};

struct Word {
    std::string_view name, takes, means;
    size_t least, most; // numbers
    bool text;          // instead of numbers
    bool (*play)(Pilot&, const Given&);
};

bool tapText(Pilot& pilot, const std::string& text) {
    canvas::Node* label = pilot.showing(text);
    if (label)
        pilot.tap(label->toWorld(label->size() * 0.5f));
    return label;
}

void comeBackAt(Pilot& pilot, int64_t ms) {
    pilot.setClock(ms);
    pilot.steps(2); // one to ask the server, one to show its answer
}

bool setDate(Pilot& pilot, const std::string& text) {
    std::tm date{};
    std::istringstream in(text);
    in >> std::get_time(&date, "%Y-%m-%d %H:%M");
    if (in)
        comeBackAt(pilot, int64_t(timegm(&date)) * 1000);
    return bool(in);
}

bool changeSetting(const std::string& text) {
    std::istringstream in(text);
    std::string name, value;
    std::getline(in >> name >> std::ws, value);
    engine::settings::set(name, value);
    return true;
}

constexpr Word words[] = {
    {"steps", "N", "lets N steps of 1/60 s pass", 1, 1, false,
     [](Pilot& p, const Given& g) { return p.steps(int(g.number(0))), true; }},
    {"tap", "X Y or TEXT", "taps a place, or the label that shows the text", 2, 2, true,
     [](Pilot& p, const Given& g) { return g.text.empty() ? p.tap(g.place()), true : tapText(p, g.text); }},
    {"press", "NUMBER", "clicks the button with this number", 1, 1, false,
     [](Pilot& p, const Given& g) { return p.press(int(g.number(0))); }},
    {"drag", "X Y X Y [STEPS]", "drags a finger from one place to another", 4, 5, false,
     [](Pilot& p, const Given& g) { return p.drag(g.place(), g.place(2), std::max(1, int(g.number(4, 10)))), true; }},
    {"down", "X Y [FINGER]", "puts a finger down", 2, 3, false,
     [](Pilot& p, const Given& g) { return p.down(g.place(), g.finger(2)), p.steps(1), true; }},
    {"move", "X Y [FINGER]", "moves it", 2, 3, false,
     [](Pilot& p, const Given& g) { return p.move(g.place(), g.finger(2)), p.steps(1), true; }},
    {"up", "[FINGER]", "lifts it", 0, 1, false,
     [](Pilot& p, const Given& g) { return p.up(g.finger(0)), p.steps(1), true; }},
    {"wheel", "AMOUNT", "turns the mouse wheel", 1, 1, false,
     [](Pilot& p, const Given& g) { return p.wheel(g.number(0)), true; }},
    {"key", "CODE or back", "presses and releases a key", 1, 1, true,
     [](Pilot& p, const Given& g) {
         if (!g.text.empty() && g.text != "back")
             return false;
         return p.key(g.text.empty() ? int(g.number(0)) : canvas::backKey), true;
     }},
    {"type", "TEXT", "types into the field that has the caret", 0, 0, true,
     [](Pilot& p, const Given& g) { return p.type(g.text), true; }},
    {"wait", "TEXT", "until a label shows the text, a minute at most", 0, 0, true,
     [](Pilot& p, const Given& g) { return p.until([&] { return p.showing(g.text); }); }},
    {"gone", "TEXT", "waits until no label shows it any more", 0, 0, true,
     [](Pilot& p, const Given& g) { return p.until([&] { return !p.showing(g.text); }); }},
    {"expect", "TEXT", "a label shows the text now", 0, 0, true,
     [](Pilot& p, const Given& g) { return p.showing(g.text) != nullptr; }},
    {"absent", "TEXT", "no label shows it", 0, 0, true, [](Pilot& p, const Given& g) { return !p.showing(g.text); }},
    {"solve", "", "plays the running stage to its verdict with the finger", 0, 0, false,
     [](Pilot& p, const Given&) { return solve(p) != Solved::Stuck; }},
    {"shot", "FILE.png", "takes a picture", 0, 0, true, [](Pilot& p, const Given& g) { return p.shot(g.text); }},
    {"later", "SECONDS", "the game was away for so long", 1, 1, false,
     [](Pilot& p, const Given& g) { return comeBackAt(p, canvas::app::nowMs() + int64_t(g.number(0) * 1000.)), true; }},
    {"date", "2024-12-24 18:30", "sets the clock (UTC)", 0, 0, true,
     [](Pilot& p, const Given& g) { return setDate(p, g.text); }},
    {"set", "NAME VALUE", "changes a setting for this run, like ads, store, sign_in or account", 0, 0, true,
     [](Pilot&, const Given& g) { return changeSetting(g.text); }},
};

std::optional<float> toNumber(std::string_view word) {
    float number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    const bool isSound = error == std::errc() && end == word.data() + word.size() && std::abs(number) <= 2e9f;
    return isSound ? std::optional(number) : std::nullopt;
}
}

struct Script::Line {
    int number = 0;
    std::string text;
    const Word* word = nullptr;
    Given given;

    std::string understand(); // what is wrong with it
};

std::string Script::Line::understand() {
    std::istringstream in(text);
    std::string name, part, wrong;
    in >> name;
    word = std::find_if(std::begin(words), std::end(words), [&](const Word& w) { return w.name == name; });
    if (word == std::end(words))
        return "'" + name + "' is no word of a script";
    std::getline(in >> std::ws, given.text);
    std::istringstream rest(given.text);
    while (rest >> part)
        if (const auto number = toNumber(part))
            given.numbers.push_back(*number);
        else if (wrong.empty())
            wrong = part;
    const size_t count = given.numbers.size();
    const std::string usage = std::string(name) + " " + std::string(word->takes);
    if (word->text && (word->most == 0 || !wrong.empty())) // a text
        return given.text.empty() ? "'" + name + "' lacks something: " + usage : "";
    if (!wrong.empty())
        return "'" + wrong + "' is no number: " + usage;
    if (count < word->least || count > word->most)
        return "'" + name + "' takes another count of numbers: " + usage;
    given.text.clear();
    return "";
}

std::optional<Script> Script::read(const std::string& name, std::string_view text, std::string& reason) {
    Script script;
    script.m_name = name;
    std::istringstream in{std::string(text)};
    Line line;
    while (std::getline(in, line.text)) {
        ++line.number;
        line.given = {};
        while (!line.text.empty() && std::isspace(uint8_t(line.text.back())))
            line.text.pop_back();
        const size_t start = line.text.find_first_not_of(" \t");
        if (start == std::string::npos || line.text[start] == '#')
            continue;
        if (const std::string wrong = line.understand(); !wrong.empty()) {
            reason = name + ":" + std::to_string(line.number) + ": " + wrong;
            return std::nullopt;
        }
        script.m_lines.push_back(std::make_shared<Line>(line));
    }
    return script;
}

int Script::play(Pilot& pilot) const {
    int code = 0;
    for (const auto& line : m_lines) {
        const bool ended = pilot.ended();
        if (!ended && line->word->play(pilot, line->given))
            continue;
        std::cerr << m_name << ":" << line->number << ": " << (ended ? "the game ended before: " : "this failed: ")
                  << line->text << "\n";
        code = 1;
        if (ended)
            break;
    }
    return code ? code : pilot.exitCode();
}

std::string Script::help() {
    std::ostringstream out;
    out << "A script has one of these a line; places count from the lower left corner. Lines with # are notes.\n";
    for (const Word& word : words)
        out << "  " << std::left << std::setw(25) << std::string(word.name) + " " + std::string(word.takes)
            << word.means << "\n";
    return out.str();
}
}
