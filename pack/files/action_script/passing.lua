-- Ways are narrow. Two who walk towards each other stop; one steps aside, and goes on when the other has passed.
-- Who catches up with somebody lets him get ahead again.

Passing = {}

local WATCHED, STOPS_AT = 10, 4 -- cells between them; they come up to six nearer in a tick
local KEEPS_BEHIND = 3          -- cells
local LOOKS_EVERY = 8           -- steps, while any two are watched
local LONGEST_WAIT = 8          -- ticks, beside the way
local PUSHES_ON = 3             -- ticks, where there is no room
local SIDES = {{x = -1, y = 0}, {x = 0, y = -1}, {x = 1, y = 0}, {x = 0, y = 1}}

-- Who is on his way -> {cell: where he was seen last, heading, aside: the cell beside the way on which he stands,
-- yields_to, waits_for, follows: somebody else, pushes_on_until: a tick}
local ways = {}
local is_watching = false

local function from_to(a, b) return {x = b.x - a.x, y = b.y - a.y} end
local function along(a, b) return a.x * b.x + a.y * b.y end
local function across(a, b) return math.abs(a.x * b.y - a.y * b.x) / math.sqrt(math.max(1, along(b, b))) end

local function is_free(way) return not (way.yields_to or way.waits_for or way.follows) end

local function walkers_of(people) return those_of(people, function(person) return ways[person] end) end

local function note_heading(person)
    local way = ways[person]
    if way.aside then return end -- he keeps his place on the way
    local here = person:here()
    if cells_between(here, way.cell) > 0 then way.heading, way.cell = from_to(way.cell, here), here end
end

local function approach(a, b, within)
    if cells_between(a.cell, b.cell) > within then return false end
    local gap = from_to(a.cell, b.cell)
    return along(a.heading, gap) > 0 and along(b.heading, gap) < 0
end

-- The other is right before him, and goes his way.
local function is_behind(way, other)
    if not (other and other.heading) or other.aside then return false end
    local gap = from_to(way.cell, other.cell)
    return cells_between(way.cell, other.cell) <= KEEPS_BEHIND and across(gap, way.heading) < 1.5
        and along(way.heading, gap) > 0 and along(other.heading, gap) >= 0
end

local function catches_up(person, other)
    return (person.speed > other.speed or not other.walking) and is_behind(ways[person], ways[other])
end

local function find_meetings(walkers)
    is_watching = false
    for _, first in ipairs(walkers) do
        for _, second in ipairs(walkers) do
            local a, b = ways[first], ways[second]
            local gives_way = a.heading.x + a.heading.y < b.heading.x + b.heading.y -- who walks more to the back
                or a.heading.x + a.heading.y == b.heading.x + b.heading.y and first.id < second.id
            if gives_way and cells_between(a.cell, b.cell) <= WATCHED then
                is_watching = true
                if is_free(a) and is_free(b) and Clock.tick >= (a.pushes_on_until or 0) and approach(a, b, STOPS_AT) then
                    a.yields_to, b.waits_for = second, first
                end
            end
        end
    end
end

-- With every tick, and in between while two are about to meet.
function Passing.update(people)
    local walkers = walkers_of(people)
    for _, person in ipairs(walkers) do note_heading(person) end
    local free = those_of(walkers, function(person) return ways[person].heading and is_free(ways[person]) end)
    find_meetings(free)
    for _, person in ipairs(free) do
        for _, other in ipairs(walkers) do
            if is_free(ways[person]) and catches_up(person, other) then ways[person].follows = other end
        end
    end
    for _, person in ipairs(free) do -- only now: who is woken may begin another walk, and has no heading then
        if ways[person] and not is_free(ways[person]) then person:wake() end
    end
    if is_watching then Steps.ask_for_next() end
end

function Passing.step(people)
    if not is_watching then return end
    Steps.ask_for_next()
    if Steps.count % LOOKS_EVERY == 0 then Passing.update(people) end
end

-- What somebody who walks has to say and to ask

function Passing.sets_out(person) ways[person] = {cell = person.cell} end
function Passing.arrives(person) ways[person] = nil end

-- Somebody is in his way: he is to halt, and to call let_pass.
function Passing.stops(person) return not is_free(ways[person]) end

-- Somebody is still to pass the place on the way that he has left.
local function is_awaiting(person)
    return #those_of(walkers_of(People), function(walker)
        local way, other = ways[person], ways[walker]
        return walker ~= person and other.heading and not other.aside
            and (cells_between(way.cell, other.cell) <= 1 or approach(way, other, STOPS_AT))
    end) > 0
end

local function ground_of(cell) return (ELBOW_ROOM[cell.y] or ""):sub(cell.x, cell.x) end

-- The free cell beside him that is most out of his own way and the other's.
local function room_beside(person, other)
    local best, best_worth = nil, 0.5
    for _, side in ipairs(SIDES) do
        local cell = {x = person.cell.x + side.x, y = person.cell.y + side.y}
        local taken = those_of(walkers_of(People), function(one)
            return ways[one].aside and cells_between(ways[one].aside, cell) == 0
        end)
        local off_his_way = other and other.heading and across(from_to(other.cell, cell), other.heading) or 0
        local apart = math.min(across(side, ways[person].heading), off_his_way)
        local worth = apart + (ground_of(cell) == "o" and 1 or 0)
        if ground_of(cell):find("[o=]") and #taken == 0 and worth > best_worth then best, best_worth = cell, worth end
    end
    return best
end

local function side_of(from, to)
    return CINEMA_SEE_DIR_FRONT | (screen_way(from, to) > 0 and CINEMA_SEE_DIR_RIGHT or CINEMA_SEE_DIR_LEFT)
end

local function give_way(person, way)
    local place, last = person.cell, Clock.tick + LONGEST_WAIT
    local other = ways[way.yields_to]
    local beside = room_beside(person, other)
    if not beside then
        way.pushes_on_until = Clock.tick + PUSHES_ON
        return
    end
    way.aside, way.cell = beside, place
    person:step_to(beside, side_of(beside, place))
    if other and other.waits_for == person then other.waits_for = nil end
    person:stay(function() return Clock.tick >= last or not is_awaiting(person) end)
    person:step_to(place, side_of(beside, place))
    way.aside = nil
end

local function wait_for_room(person, way)
    local last = Clock.tick + PUSHES_ON
    local function is_being_passed() return way.waits_for and ways[way.waits_for] and ways[way.waits_for].yields_to == person end
    while is_being_passed() and Clock.tick < last do person:next_step() end
    while way.follows and is_behind(way, ways[way.follows]) and Clock.tick < last do coroutine.yield() end
    way.waits_for, way.follows = nil, nil
end

-- He has halted. Takes as long as the other needs.
function Passing.let_pass(person)
    local way = ways[person]
    if way.yields_to then
        give_way(person, way)
        way.yields_to = nil
    end
    wait_for_room(person, way)
end
