// On its way out: include the header that you need.
#pragma once
#include "platform/analytics.h"
#include "platform/game_service.h"
#include "platform/system.h"
