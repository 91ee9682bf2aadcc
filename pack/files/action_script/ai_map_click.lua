-- The player's finger.

for _, row in ipairs(CAST) do
    _G["touch_event_" .. row.id] = function()
        if PersonOf[row.id] then Talk.answer_tap(PersonOf[row.id]) end
    end
end

function on_building_clicked(building, x, y)
    if PLACE_OF[building] and Places.is_open(PLACE_OF[building]) then
        PlaySound("sound/UI_General_Tab")
        Talk.remark(People, {x = x, y = y}, "town_about_" .. building)
    end
end
