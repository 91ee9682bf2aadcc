-- The light over the town, by the town's own clock. Where people work and eat, the lamps are on at night.

local LIT = MAP_LAYER_TYPE_OFFICE | MAP_LAYER_TYPE_LOUNGE
local PEOPLE_OUTDOORS = MAP_LAYER_TYPE_CORRIDOR -- at night the street lamps make them as light as at dawn

-- Each until its time.
WEATHERS = {
    {till = at(6, 50), mode = WEATHER_MODE_MORNING},
    {till = at(19, 20), mode = WEATHER_MODE_DAYTIME},
    {till = at(20), mode = WEATHER_MODE_EVENING},
    {till = NEXT_DAWN, mode = WEATHER_MODE_NIGHT},
}

function current_weather()
    return those_of(WEATHERS, function(weather) return Clock.now < weather.till end)[1] or WEATHERS[#WEATHERS]
end

-- With every tick: a building that has just opened takes its light too.
function update_weather()
    local mode, is_everybody_gone = current_weather().mode, Clock.now >= at(24)
    SetWeatherModeByLayerType(mode, LIT | PEOPLE_OUTDOORS, true)
    SetWeatherModeByLayerType(mode == WEATHER_MODE_NIGHT and WEATHER_MODE_MORNING or mode, PEOPLE_OUTDOORS, false)
    SetWeatherModeByLayerType(is_everybody_gone and mode or WEATHER_MODE_DAYTIME, LIT, false)
    for _, opening in ipairs(OPENING_STORIES) do -- no lamp burns where nobody has moved in
        if not IsCompletedStory(opening.story) then SetWeatherModeByLayerId(mode, opening.building, false) end
    end
end

init_weather = update_weather
