-- Pavements are one cell wide. Of two who meet there, the one who walks to the back steps aside and lets the other pass.

Passing = {}

local SIGHT = 10 -- cells; two come up to six nearer in a tick
local AXES = {{along = "x", across = "y"}, {along = "y", across = "x"}}

local function note_heading(person)
    if person.aside then return end -- he keeps his place on the way
    local here, last = person:here(), person.last_seen
    if last and cells_between(here, last) > 0 then person.heading = {x = here.x - last.x, y = here.y - last.y} end
    person.last_seen = here
end

-- The axis on which `other` comes towards him.
local function meeting_axis(person, other)
    for _, axis in ipairs(AXES) do
        local along, across = axis.along, axis.across
        local ahead = person.last_seen[along] - other.last_seen[along]
        if person.heading[along] < 0 and other.heading[along] > 0 and ahead >= 0 and ahead <= SIGHT
            and person.last_seen[across] == other.last_seen[across] then
            return axis
        end
    end
end

-- Tells those who have to give way: `oncoming` is the axis, as long as somebody comes.
function Passing.update(people)
    local walkers = those_of(people, function(person) return person.under_way end)
    for _, person in ipairs(walkers) do note_heading(person) end
    walkers = those_of(walkers, function(person) return person.heading end)
    for _, person in ipairs(walkers) do
        person.oncoming = nil
        for _, other in ipairs(walkers) do
            person.oncoming = person.oncoming or not other.aside and meeting_axis(person, other)
        end
    end
end

local function has_room(cell)
    local function is_there(person) return person.aside and cells_between(person.aside, cell) == 0 end
    return (ELBOW_ROOM[cell.y] or ""):sub(cell.x, cell.x) == "o" and #those_of(People, is_there) == 0
end

-- A free cell beside this one, and the look from there to the way. Behind the way he can be seen to wait.
function Passing.room_beside(cell, axis)
    for _, side in ipairs({-1, 1}) do
        local beside = {[axis.along] = cell[axis.along], [axis.across] = cell[axis.across] + side}
        if has_room(beside) then
            local right = screen_way(beside, cell) > 0
            return beside, (side < 0 and CINEMA_SEE_DIR_FRONT or CINEMA_SEE_DIR_BACK)
                | (right and CINEMA_SEE_DIR_RIGHT or CINEMA_SEE_DIR_LEFT)
        end
    end
end
