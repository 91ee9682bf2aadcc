/*
 * Moves each task on to the app's post(), keeping no queue here.
 */
#include "platform/listener.h"
#include "canvas/app.h"

void platform::toGameThread(std::function<void()> task) { canvas::app::post(std::move(task)); }
