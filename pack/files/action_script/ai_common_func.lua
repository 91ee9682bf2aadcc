-- What all scripts of the town share: chance, its own clock, and waiting for less than a minute.
-- Chance comes from GetRandom and lists are walked in their order, so one seed gives one day.

RunLuaScriptFile("places")

function chance(percent) return GetRandom(0, 99) < percent end
function any_of(list) return list[GetRandom(1, #list)] end -- nil of an empty one

function those_of(list, fits)
    local found = {}
    for _, one in ipairs(list) do
        if fits(one) then found[#found + 1] = one end
    end
    return found
end

-- In pixels of the map, to the right and down, from one cell to another.
function screen_way(from, to)
    local u, v = to.x - from.x, to.y - from.y
    return (u - v) * 32, (u + v) * 16
end

function cells_between(a, b) return math.max(math.abs(a.x - b.x), math.abs(a.y - b.y)) end

-- The game's clock starts at midnight with every visit, and its day takes 24 minutes. So the town has a clock of its
-- own, which moves on with each minute of the game's: a tick, about a second. Its day takes some ten minutes.

function at(hour, minute) return hour * 60 + (minute or 0) end

DAWN, EVENING, BEDTIME, NEXT_DAWN = at(6), at(18, 50), at(23), at(30)
DAY_PACE, NIGHT_PACE = 1.8, 7 -- minutes in a tick

Clock = {now = DAWN, tick = 0, day = 1}

local function game_minute() return at(GetCurrentGameHour(), GetCurrentGameMinute()) end

function Clock.start(now)
    Clock.now, Clock.seen = now, game_minute()
end

function Clock.advance()
    local minute = game_minute()
    local ticks = math.max(1, (minute - Clock.seen) % at(24))
    Clock.seen, Clock.tick = minute, Clock.tick + ticks
    Clock.now = math.min(NEXT_DAWN, Clock.now + ticks * (Clock.now < BEDTIME and DAY_PACE or NIGHT_PACE))
end

function part_of_day()
    return Clock.now < at(11) and "morning" or Clock.now < EVENING and "day" or "evening"
end

-- Scripts run once a tick, and when somebody arrives. For what must be smooth, somebody without a figure walks on
-- the spot: he arrives with every step of the game.

Steps = {id = 900, count = 0}

function Steps.ask_for_next()
    if not Steps.asked then
        Steps.asked = true
        NpcMoveByPath(Steps.id, "0,0,0,0", 60)
    end
end

function Steps.arrived()
    Steps.asked, Steps.count = false, Steps.count + 1
end
