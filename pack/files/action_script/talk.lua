-- What people say and think. Few bubbles show at once, and not side by side.

Talk = {}

local LINE_TICKS = 3
local MOST_BUBBLES = 4
local BUBBLE_WIDTH, BUBBLE_HEIGHT = 440, 260 -- in pixels of the map
local EARSHOT = 4                            -- cells
local GREETS_FROM, GREETS_TO = 4, 8
local RETOLD_AFTER = 300                     -- ticks
local REPEATED_AFTER = 90                    -- ticks, by anybody: who watches the town has heard it, too
local GREETING_PAUSE = 2 * REPEATED_AFTER / GREETINGS -- two say one each

local bubbles = {} -- {who, last tick}, also of answers that are still to come
local answers = {} -- {tick, function}
local greeted, last_said, next_greeting = {}, {}, 0
local told = {}  -- who and what -> the tick
local heard = {} -- what -> the tick

local function has_room(cell)
    for _, bubble in ipairs(bubbles) do
        local right, down = screen_way(cell, bubble.who:here())
        if math.abs(right) < BUBBLE_WIDTH and math.abs(down) < BUBBLE_HEIGHT then return false end
    end
    return #bubbles < MOST_BUBBLES
end

local function keep_room(person, ticks)
    bubbles[#bubbles + 1] = {who = person, last = Clock.tick + ticks}
    person.quiet_until = Clock.tick + ticks + 10
end

local function own_line(person, which) return "town_" .. person.name .. "_" .. which end

-- An animal says the same to everything, and keeps the rest to itself.
local function say(person, key)
    if person.indoors then return end
    NpcSetTalk(person.id, person.pet and own_line(person, "sound") or key, LINE_TICKS, 0)
end

local function think(person, key) NpcSetThink(person.id, key, LINE_TICKS + 1, 0) end

local function told_at(person, key) return told[person.name .. key] or -math.huge end
local function note_told(person, key) told[person.name .. key] = Clock.tick end
local function is_news(person, key) return Clock.tick - told_at(person, key) > RETOLD_AFTER end

-- Nobody has said it for a while: now whoever claims it has to. The next one would only be an echo.
local function claim(key)
    if Clock.tick - (heard[key] or -math.huge) <= REPEATED_AFTER then return false end
    heard[key] = Clock.tick
    return true
end

-- Of his lines one that he hasn't said for longest: by chance, since all are new with every visit.
local function freshest(person, which)
    local first = own_line(person, which)
    local count, best = LINES[first], nil
    local from = GetRandom(1, count)
    for k = from, from + count - 1 do
        local number = k % count + 1
        local key = number == 1 and first or first .. "_" .. number
        if not best or told_at(person, key) < told_at(person, best) then best = key end
    end
    return best
end

local function utter(person, which, key)
    note_told(person, key);
    (which == "thought" and think or person.pet and think or say)(person, key)
end

local function exchange(first, words, second, answer)
    say(first, words)
    keep_room(first, 2 * LINE_TICKS + 1)
    keep_room(second, 2 * LINE_TICKS + 1)
    second.quiet_until = first.quiet_until
    answers[#answers + 1] = {tick = Clock.tick + LINE_TICKS + 1, give = function()
        say(second, answer)
        if second.settled and not second.pet then second:show("smile", first:here()) end
    end}
end

local function may_speak(person) return not person.indoors and Clock.tick >= (person.quiet_until or 0) end

-- Each in turn, so that nothing is heard twice running.
local function next_number(topic, count)
    last_said[topic] = (last_said[topic] or GetRandom(1, count)) % count + 1
    return last_said[topic]
end

-- The next one that is new to both, and that nobody had just now; nil: there is none.
local function news_for(a, b)
    local topic = a.activity.topic
    for _ = 1, TOPICS[topic] do
        local key = "town_talk_" .. topic .. "_" .. next_number(topic, TOPICS[topic])
        if is_news(a, key) and is_news(b, key) and claim(key) then return key end
    end
end

-- True: they had something to say.
local function converse(a, b)
    if PAIRS[b.name] == a.name or a.pet then a, b = b, a end
    local of_these_two = PAIRS[a.name] == b.name and "town_talk_" .. a.name .. "_" .. b.name
    if of_these_two and is_news(a, of_these_two) then
        note_told(a, of_these_two)
        exchange(a, of_these_two .. "_a", b, of_these_two .. "_b")
    elseif b.pet then
        if not is_news(b, "town_hello_pet") or not claim("town_hello_pet") then return false end -- stroked already
        note_told(b, "town_hello_pet")
        exchange(a, "town_hello_pet", b)
    else
        local key = news_for(a, b)
        if not key then return false end
        note_told(a, key)
        note_told(b, key)
        exchange(a, key .. "a", b, key .. "b")
    end
    a:show(any_of(a.moods), b.cell)
    return true
end

local function hello()
    local part = part_of_day()
    return "town_hello_" .. part .. "_" .. next_number(part, GREETINGS)
end

-- Two who meet for the first time in a while stop and wave.
local function greet(people)
    for _, a in ipairs(those_of(people, function(person) return person.walking and may_speak(person) end)) do
        local here = a:here()
        for _, b in ipairs(has_room(here) and people or {}) do
            local both = math.min(a.id, b.id) .. "+" .. math.max(a.id, b.id) .. part_of_day()
            local apart = cells_between(here, b:here())
            if apart >= GREETS_FROM and apart <= GREETS_TO and may_speak(b) and not b.seated and not greeted[both]
                and has_room(b:here()) and (not (a.pet or b.pet) or claim("town_hello_pet")) then
                greeted[both], next_greeting = true, Clock.tick + GREETING_PAUSE
                exchange(a, b.pet and "town_hello_pet" or hello(), b, a.pet and "town_hello_pet" or hello())
                a:show("friendly", b:here())
                if b.pose ~= "sleep" then b:show("friendly", here) end
                return
            end
        end
    end
end

local function chatter(people)
    local idle = those_of(people, function(person) return person.settled and may_speak(person) and has_room(person.cell) end)
    if #idle == 0 then return end
    local person = any_of(idle)
    local listeners = those_of(idle, function(other)
        return other ~= person and person.activity.topic and other.activity.topic
            and cells_between(person.cell, other.cell) <= EARSHOT
    end)
    if #listeners > 0 and chance(70) and converse(person, any_of(listeners)) then return end
    local thinks_first = person.pose == "sleep" or chance(50)
    for _, which in ipairs(thinks_first and {"thought", part_of_day()} or {part_of_day(), "thought"}) do
        local key = freshest(person, which)
        if is_news(person, key) and (person.pose ~= "sleep" or which == "thought") then
            utter(person, which, key)
            return keep_room(person, LINE_TICKS + 1)
        end
    end
end

function Talk.update(people)
    bubbles = those_of(bubbles, function(bubble) return bubble.last > Clock.tick end)
    local due = those_of(answers, function(answer) return answer.tick <= Clock.tick end)
    answers = those_of(answers, function(answer) return answer.tick > Clock.tick end)
    for _, answer in ipairs(due) do answer.give() end
    if chance(40) then chatter(people) end
    if Clock.tick >= next_greeting and chance(50) then greet(people) end
end

function Talk.new_day() greeted = {} end

function Talk.order(guest, counter)
    local host = counter.holder
    if not host or not host.settled then return end
    host:show("present", guest.cell)
    local words = own_line(host, "serves")
    if may_speak(host) and has_room(host.cell) and is_news(host, words) then
        note_told(host, words)
        say(host, words)
        keep_room(host, LINE_TICKS)
    end
end

-- To the player he always answers, with what he hasn't said for longest.
function Talk.answer_tap(person)
    if person.indoors then return end
    PlaySound("sound/" .. (person.voice or "UI_General_Tab"))
    local line, thought = freshest(person, part_of_day()), freshest(person, "thought")
    if told_at(person, thought) < told_at(person, line) then
        utter(person, "thought", thought)
    else
        utter(person, part_of_day(), line)
    end
    keep_room(person, LINE_TICKS)
    person:show(any_of(person.moods))
end

-- Whoever is nearest to the cell has a word about the building there, so that its owner speaks for the ice cream stall.
-- Then others have something else to say.
function Talk.remark(people, cell, key)
    local near = those_of(people, function(person)
        return may_speak(person) and not person.pet and cells_between(cell, person:here()) <= 12
    end)
    table.sort(near, function(a, b) return cells_between(cell, a:here()) < cells_between(cell, b:here()) end)
    local person = near[1]
    if person then
        if claim(key) then
            say(person, key)
        else
            utter(person, part_of_day(), freshest(person, part_of_day()))
        end
        keep_room(person, LINE_TICKS)
    end
end
