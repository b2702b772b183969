#include "gamecore/tables/friends.h"

namespace kx {
Settings<FriendsBase> kFriendsBaseTable{"config/friends/friendsBaseJson"};
}
