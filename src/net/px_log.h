#pragma once
#include "engine/singleton.h"

class vqPXLog : public vqSingleton<vqPXLog> {}; // reports to the log server: there is none yet
