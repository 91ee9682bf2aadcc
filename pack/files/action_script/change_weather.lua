-- For the developers' button: on to the next light. People catch up on foot.
Clock.now = current_weather().till
update_weather()
