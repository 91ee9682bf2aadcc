-- The light over the town, by the town's own clock. Where people work and eat, the lamps are on at night.

local LIT = MAP_LAYER_TYPE_OFFICE | MAP_LAYER_TYPE_LOUNGE
local DUSK = 16 -- seconds

-- Each until its time.
WEATHERS = {
    {till = at(6, 50), mode = WEATHER_MODE_MORNING},
    {till = EVENING, mode = WEATHER_MODE_DAYTIME},
    {till = at(19, 30), mode = WEATHER_MODE_EVENING},
    {till = NEXT_DAWN, mode = WEATHER_MODE_NIGHT},
}

function current_weather()
    return those_of(WEATHERS, function(weather) return Clock.now < weather.till end)[1] or WEATHERS[#WEATHERS]
end

local last_change

local function change_light(seconds)
    local mode, is_everybody_gone = current_weather().mode, Clock.now >= at(24)
    local closed = those_of(OPENING_STORIES, function(opening) return not IsCompletedStory(opening.story) end)
    local change = ("%d %s %d"):format(mode, is_everybody_gone, #closed)
    if change == last_change then return end
    last_change = change
    SetWeatherModeByLayerType(mode, LIT, true, seconds)
    SetWeatherModeByLayerType(is_everybody_gone and mode or WEATHER_MODE_DAYTIME, LIT, false, seconds)
    for _, opening in ipairs(closed) do -- nobody lives there
        SetWeatherModeByLayerId(mode, opening.building, false, seconds)
    end
end

function init_weather() change_light(0) end

-- With every tick: a building that has just opened takes its light too.
function update_weather() change_light(DUSK) end
