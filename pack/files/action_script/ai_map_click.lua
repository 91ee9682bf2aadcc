-- The player's finger.

for _, row in ipairs(CAST) do
    _G["touch_event_" .. row.id] = function()
        if PersonOf[row.id] then Talk.answer_tap(PersonOf[row.id]) end
    end
end

function on_building_clicked(building)
    local place = PLACE_OF[building]
    if place and Places.is_open(place) then
        PlaySound("sound/UI_General_Tab")
        Talk.remark(People, PLACES[place][1], "town_about_" .. building)
    end
end
