-- One person's life. It is a coroutine that reads from morning to night, and sleeps wherever it waits for something.

Person = {}
Person.__index = Person

local STRIDE = 62        -- pixels a second that the feet cover at their own pace
local FADE_STEPS = 18    -- through a door
local STEPS_TO_SIT = 5   -- from the edge of a seat's cell; he mustn't jump
local GESTURE_TICKS = 3
local SHORTEST_STAY = 8  -- ticks
local OUT_OF_SIGHT = {x = 1, y = 1}
local FRONT, BACK = CINEMA_SEE_DIR_FRONT, CINEMA_SEE_DIR_BACK
local SEE = {[5] = "lf", [6] = "rf", [9] = "lb", [10] = "rb"}

function Person.new(row)
    local self = setmetatable({cell = OUT_OF_SIGHT, doing = "home", indoors = true}, Person)
    for key, value in pairs(row) do self[key] = value end
    return self
end

function Person:wake()
    if coroutine.status(self.life) == "suspended" then
        local ok, problem = coroutine.resume(self.life)
        if not ok then
            print(self.name .. ": " .. tostring(problem))
            self:give_up()
        end
    end
end

function Person:here()
    return self.walking and {x = getNpcTilePositionX(self.id), y = getNpcTilePositionY(self.id)} or self.cell
end

-- Waiting

function Person:next_step()
    local count = Steps.count
    self.wants_steps = true
    Steps.ask_for_next()
    repeat coroutine.yield() until Steps.count > count
    self.wants_steps = false
end

-- Stays as he is, but for gestures and small changes of pose.
function Person:stay(is_over, poses)
    local seen = Clock.tick
    while not is_over() do
        if self.gesture and not self.indoors then
            self:perform()
        else
            coroutine.yield()
        end
        if poses and seen ~= Clock.tick and chance(12) then self:strike(any_of(poses)) end
        seen = Clock.tick
    end
end

function Person:stay_ticks(ticks)
    local last = Clock.tick + ticks
    self:stay(function() return Clock.tick >= last end)
end

-- Poses and gestures

function Person:strike(pose, look)
    self.pose, self.look = pose, look or self.look
    NpcSetSpriteState(self.id, self.pose, self.look)
end

-- Asks him for one, as soon as he can. `towards`: a cell that he turns to.
function Person:show(state, towards)
    self.gesture = {state = state, towards = towards}
    self:wake()
end

function Person:perform()
    local gesture, last = self.gesture, Clock.tick + GESTURE_TICKS
    self.gesture = nil
    if self.seated then
        NpcSetSpriteState(self.id, self.look & BACK ~= 0 and "idle_sit" or "sit_smile", self.look)
    else
        local side = self.look & ~(FRONT | BACK)
        if gesture.towards then
            side = screen_way(self.cell, gesture.towards) > 0 and CINEMA_SEE_DIR_RIGHT or CINEMA_SEE_DIR_LEFT
        end
        NpcSetSpriteState(self.id, gesture.state, FRONT | side)
    end
    repeat coroutine.yield() until Clock.tick >= last or self.gesture
    self:strike(self.pose)
end

-- Walking

function Person:place_on(cell)
    self.cell = cell
    NpcSetPosition(self.id, cell.x, cell.y)
end

function Person:start_walk(to, look, late)
    self.walking, self.pose, self.look = true, "idle", look
    NpcSetAnimationRatio(self.id, self.speed / STRIDE)
    NpcSetWaypointBySpeed(self.id, ("%d,%d,%d,%d"):format(self.cell.x, self.cell.y, to.x, to.y), self.speed, SEE[look],
        "idle", late)
end

function Person:arrived()
    self.walking = false
    NpcSetAnimationRatio(self.id, 1)
    self:wake()
end

-- A walk begins in the middle of a cell, so he stops in the middle of the next one. False: he arrived meanwhile.
function Person:halt()
    local from = self:here()
    while self.walking and cells_between(from, self:here()) == 0 do self:next_step() end
    if not self.walking then return false end
    local cell = self:here()
    local right, down = screen_way(from, cell)
    for _ = 1, math.floor(math.sqrt(right ^ 2 + down ^ 2) / 2 * 60 / self.speed) do self:next_step() end
    if not self.walking or cells_between(cell, self:here()) > 0 then return false end
    self.look = FRONT | (right > 0 and CINEMA_SEE_DIR_RIGHT or CINEMA_SEE_DIR_LEFT)
    NpcCanAllAction(self.id)
    self:place_on(cell)
    return true
end

function Person:step_to(cell, look)
    self:start_walk(cell, look)
    while self.walking do coroutine.yield() end
    self.cell = cell
end

-- He sits down as soon as he reaches the cell of a seat: in its middle he would stand behind the back of a bench. True:
-- it is near, and a step has passed.
function Person:nears_seat(to)
    local left = to.kind == "seat" and cells_between(self:here(), to) or math.huge
    if left > 3 then return false end
    if left > 0 then
        self:next_step()
    else
        for _ = 1, STEPS_TO_SIT do self:next_step() end
        NpcCanAllAction(self.id)
        self:arrived()
    end
    return true
end

-- `late`: he has been on his way for so many ticks.
function Person:walk(to, look, late)
    Passing.sets_out(self)
    self:start_walk(to, look, late)
    while self.walking do
        if not (self.gesture or Passing.stops(self)) then
            if not self:nears_seat(to) then coroutine.yield() end
        elseif self:halt() then
            Passing.let_pass(self)
            if self.gesture then self:perform() end
            self:start_walk(to, look)
        end
    end
    Passing.arrives(self)
    self.cell = to
end

-- Doors and seats

local function threshold_of(door) return {x = door.x, y = door.y - 1} end

function Person:cross_threshold(to, look, alpha)
    self:start_walk(to, look)
    for step = 1, FADE_STEPS do
        if not self.walking then break end
        self:next_step()
        NpcSetAlpha(self.id, alpha == 1 and step / FADE_STEPS or 1 - step / FADE_STEPS)
    end
    NpcSetAlpha(self.id, alpha)
    while self.walking do coroutine.yield() end
    self.cell = to
end

-- Where no finger finds him.
function Person:vanish()
    self.indoors, self.gesture = true, nil
    NpcSetAlpha(self.id, 0)
    self:place_on(OUT_OF_SIGHT)
end

-- He is on his spot, and makes himself at home there.
function Person:settle(poses)
    local spot = self.spot
    self.cell = spot
    if spot.kind == "door" then return self:vanish() end
    self.seated = spot.kind == "seat"
    local before = self.seated and 1 or 0 -- the game takes the cell before a chair for the seat
    NpcSetPosition(self.id, spot.x + before, spot.y + before)
    self:strike(poses[1], spot.look)
end

function Person:leave()
    local spot = self.spot
    self.settled = false
    if spot.kind == "door" then
        while spot.free_from and Clock.tick < spot.free_from do coroutine.yield() end -- one after the other
        spot.free_from = Clock.tick + 2
        self:place_on(threshold_of(spot))
        self:cross_threshold(spot, FRONT | CINEMA_SEE_DIR_LEFT, 1)
        self.indoors = false
    elseif self.seated then
        self.seated = false
        self:strike("idle")
        self:place_on(spot)
    end
    Places.release(spot)
end

-- He lines up behind those who are there, moves up, and is served.
function Person:queue(line, late)
    local last = line[#line]
    self:walk({x = last.x, y = last.y + 2}, last.look, late)
    local place = #line + 1
    while place > 1 do
        if place > #line and last.holder then return end -- too long: he orders at the table
        self:stay(function() return not line[place - 1].holder end)
        line[place - 1].holder = self
        if line[place] then line[place].holder = nil end
        place = place - 1
        self:walk(line[place], line[place].look)
    end
    Talk.order(self, line.counter)
    self:stay_ticks(2)
    line[1].holder = nil
end

function Person:go(spot, activity, late)
    self.spot = spot
    local line = Places.line_before(spot)
    if line then
        self:queue(line, late)
        late = nil
    end
    self:walk(spot, spot.look, late)
    if spot.kind == "door" then
        self.indoors = true
        self:cross_threshold(threshold_of(spot), spot.look, 0)
    end
    self:settle(activity.poses)
end

-- His day

-- Today's times, each a little earlier or later than yesterday.
function Person:plan_day(stays_late)
    self.plan = {}
    for hour, minute, choices in self.day:gmatch("(%d+):(%d+) ([%w/]+)") do
        local names = {}
        for name in choices:gmatch("%w+") do names[#names + 1] = name end
        local from = math.max(DAWN, at(tonumber(hour), tonumber(minute)) + GetRandom(0, 30) - 15)
        if not (stays_late and from > at(16, 45)) then
            self.plan[#self.plan + 1] = {from = from, name = any_of(names)}
        end
    end
    if stays_late then
        self.plan[#self.plan + 1] = {from = at(16, 45), name = "desk"}
        self.plan[#self.plan + 1] = {from = at(22, 50), name = "home"}
    end
end

local NIGHT_AT_HOME = {from = 0, name = "home"}

function Person:entry_at(time)
    local due = NIGHT_AT_HOME
    for _, entry in ipairs(self.plan) do
        if entry.from <= time then due = entry end
    end
    return due
end

function Person:take_up(name)
    local spot, activity
    spot, activity, self.doing = Places.find(self, name)
    self.activity = activity
    return spot, activity
end

-- A visit begins: he is at what he does at this hour, or on his way there.
function Person:appear()
    local entry = self:entry_at(Clock.now)
    local late = math.floor((Clock.now - entry.from) / DAY_PACE)
    local before = self:entry_at(entry.from - 1)
    self.indoors = false
    NpcSetAlpha(self.id, 1)
    if late < 12 and before.name ~= entry.name then
        local from = Places.find(self, before.name)
        Places.release(from)
        self:place_on(from)
        local spot, activity = self:take_up(entry.name)
        self:go(spot, activity, late + 2)
    else
        self.spot = self:take_up(entry.name)
        self:settle(self.activity.poses)
    end
    return entry
end

function Person:live()
    local entry = self:appear()
    while true do
        self.settled = true
        NpcSetAiState(self.id, self.doing)
        local activity, since = self.activity, Clock.tick
        local restless_at = activity.roam and since + activity.roam + GetRandom(0, activity.roam // 2) or math.huge
        self:stay(function()
            local stayed = Clock.tick - since >= SHORTEST_STAY
            return Clock.tick >= restless_at or stayed and self:entry_at(Clock.now) ~= entry
        end, activity.poses)

        entry = self:entry_at(Clock.now)
        local spot, next_activity = self:take_up(entry.name)
        if spot ~= self.spot then
            NpcSetAiState(self.id, "walking")
            self:leave()
            self:go(spot, next_activity)
        elseif not self.indoors then
            self:strike(next_activity.poses[1])
        end
    end
end

-- Something went wrong: he is at home for the rest of the day, and holds nothing up.
function Person:give_up()
    NpcCanAllAction(self.id)
    Places.release_all(self)
    Passing.arrives(self)
    self.walking, self.seated, self.wants_steps = false, false, false
    self:vanish()
    self.settled, self.doing = true, "home"
end

function Person:has_given_up() return coroutine.status(self.life) == "dead" end

function Person:begin()
    self.life = coroutine.create(function() self:live() end)
    self:wake()
end
