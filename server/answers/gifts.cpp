#include "server/feature.h"

namespace server {
namespace {
void tellGiftCount(Call& call) { call.say(Command::UserInfo, Json().set("gift_size", 0)); } // nobody sends any

const Feature gifts({{Request::GiftCount, anyAction, tellGiftCount}});
}
}
