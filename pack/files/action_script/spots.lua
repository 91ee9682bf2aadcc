-- Who may go where. A spot is held from the moment when somebody sets out for it, so two never stand on one.

Places = {}

local function is_open(place) return place.story == 0 or IsCompletedStory(place.story) end
local function is_free(spot) return not spot.holder end

function Places.init()
    for _, place in pairs(PLACES) do
        for _, spot in ipairs(place) do spot.place = place end
    end
    for _, queue in pairs(QUEUES) do PLACES[queue.line].counter = PLACES[queue.counter][1] end
end

function Places.is_open(name) return is_open(PLACES[name]) end

function Places.release(spot) spot.holder = nil end

function Places.release_all(person)
    for _, place in pairs(PLACES) do
        for _, spot in ipairs(place) do
            if spot.holder == person then spot.holder = nil end
        end
    end
end

-- For the whole visit. The first team has the studio once it is open, and leaves the office to the others.
function Places.give_desk(person)
    local offices = person.staff == "first" and {PLACES.studio, PLACES.office} or {PLACES.office, PLACES.studio}
    for _, office in ipairs(those_of(offices, is_open)) do
        local desk = those_of(office, function(spot) return not spot.owner end)[1]
        if desk then
            desk.owner, person.desk = person, desk
            return
        end
    end
end

local function company_at(spot)
    return #those_of(spot.place, function(other) return other.holder and cells_between(spot, other) <= 4 end)
end

local function spot_for(person, activity)
    if activity.own_home then return PLACES[person.home][1] end
    if activity.own_desk then return person.desk end
    local names = activity.at or person.desk and {person.desk.place.name .. activity.in_office} or {}
    local free = {}
    for _, name in ipairs(those_of(names, Places.is_open)) do
        local spots = those_of(PLACES[name], is_free)
        table.move(spots, 1, #spots, #free + 1, free)
    end
    local sociable = those_of(free, function(spot) return company_at(spot) > 0 end)
    return #sociable > 0 and chance(75) and any_of(sociable) or #free > 0 and any_of(free)
end

-- Answers a spot that is now his, the activity and its name: another one, if there is no room for what he wanted.
function Places.find(person, name)
    local activity = ACTIVITIES[name]
    local spot = spot_for(person, activity)
    if not spot then return Places.find(person, activity.otherwise or "home") end
    if spot.kind ~= "door" then spot.holder = person end
    return spot, activity, name
end

function Places.line_before(spot)
    local queue = QUEUES[spot.place.name]
    local line = queue and PLACES[queue.line]
    return line and line.counter.holder and line.counter.holder.settled and line
end
