-- Ways are narrow. Two who walk towards each other stop; one steps aside, and goes on when the other has passed.
-- Who catches up with somebody lets him get ahead again.

Passing = {}

local WATCHED, STOPS_AT = 10, 4 -- cells between them; they come up to six nearer in a tick
local KEEPS_BEHIND = 3          -- cells
local LOOKS_EVERY = 8           -- steps, while any two are watched
local SIDES = {{x = -1, y = 0}, {x = 0, y = -1}, {x = 1, y = 0}, {x = 0, y = 1}}

local function from_to(a, b) return {x = b.x - a.x, y = b.y - a.y} end
local function along(a, b) return a.x * b.x + a.y * b.y end
local function across(a, b) return math.abs(a.x * b.y - a.y * b.x) / math.sqrt(math.max(1, along(b, b))) end

local function note_heading(person)
    if person.aside then return end -- he keeps his place on the way
    local here, last = person:here(), person.last_seen
    if cells_between(here, last) > 0 then person.heading, person.last_seen = from_to(last, here), here end
end

local function approach(a, b, within)
    if cells_between(a.last_seen, b.last_seen) > within then return false end
    local gap = from_to(a.last_seen, b.last_seen)
    return along(a.heading, gap) > 0 and along(b.heading, gap) < 0
end

-- The other is right before him, and goes his way.
function Passing.is_behind(person, other)
    if not (other.under_way and other.heading) or other.aside then return false end
    local gap = from_to(person.last_seen, other.last_seen)
    return cells_between(person.last_seen, other.last_seen) <= KEEPS_BEHIND and across(gap, person.heading) < 1.5
        and along(person.heading, gap) > 0 and along(other.heading, gap) >= 0
end

local function catches_up(person, other)
    return (person.speed > other.speed or not other.walking) and Passing.is_behind(person, other)
end

local function is_free(person) return not (person.yields_to or person.waits_for or person.follows) end

local function walkers_of(people) return those_of(people, function(person) return person.under_way end) end

local function find_meetings(walkers)
    Passing.watches = false
    for _, a in ipairs(walkers) do
        for _, b in ipairs(walkers) do
            local gives_way = a.heading.x + a.heading.y < b.heading.x + b.heading.y -- who walks more to the back
                or a.heading.x + a.heading.y == b.heading.x + b.heading.y and a.id < b.id
            if gives_way and cells_between(a.last_seen, b.last_seen) <= WATCHED then
                Passing.watches = true
                if is_free(a) and is_free(b) and Clock.tick >= (a.pushes_on_until or 0) and approach(a, b, STOPS_AT) then
                    a.yields_to, b.waits_for = b, a
                end
            end
        end
    end
end

-- With every tick, and in between while two are about to meet.
function Passing.update(people)
    local walkers = walkers_of(people)
    for _, person in ipairs(walkers) do note_heading(person) end
    local free = those_of(walkers, function(person) return person.heading and is_free(person) end)
    find_meetings(free)
    for _, person in ipairs(free) do
        for _, other in ipairs(walkers) do
            if is_free(person) and catches_up(person, other) then person.follows = other end
        end
    end
    for _, person in ipairs(free) do -- only now: who is woken may begin another walk, and has no heading then
        if not is_free(person) then person:wake() end
    end
    if Passing.watches then Steps.ask_for_next() end
end

function Passing.step(people)
    if not Passing.watches then return end
    Steps.ask_for_next()
    if Steps.count % LOOKS_EVERY == 0 then Passing.update(people) end
end

-- Somebody is still to pass the place on the way that he has left.
function Passing.is_awaiting(person)
    return #those_of(walkers_of(People), function(other)
        return other ~= person and other.heading and not other.aside
            and (cells_between(person.last_seen, other.last_seen) <= 1 or approach(person, other, STOPS_AT))
    end) > 0
end

local function ground_of(cell) return (ELBOW_ROOM[cell.y] or ""):sub(cell.x, cell.x) end

local function off_the_way(cell, walker)
    return walker.heading and across(from_to(walker.last_seen, cell), walker.heading) or 0
end

-- The free cell beside him that is most out of his own way and the other's.
function Passing.room_beside(person, other)
    local best, best_worth = nil, 0.5
    for _, side in ipairs(SIDES) do
        local cell = {x = person.cell.x + side.x, y = person.cell.y + side.y}
        local taken = those_of(People, function(one) return one.aside and cells_between(one.aside, cell) == 0 end)
        local apart = math.min(across(side, person.heading), off_the_way(cell, other))
        local worth = apart + (ground_of(cell) == "o" and 1 or 0)
        if ground_of(cell):find("[o=]") and #taken == 0 and worth > best_worth then best, best_worth = cell, worth end
    end
    return best
end
