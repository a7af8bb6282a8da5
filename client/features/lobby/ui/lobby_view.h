#pragma once

#include "client/features/topbar/top_bar_container_view.h"
#include "client/gui/views/root_view.h"

namespace qs::lobby {

// The frame of the lobby. The game tiles are on a separate layer behind it.
class LobbyView final : public views::RootView {
 public:
  Ref<topbar::TopBarContainerView> TopBar{"_topBarContainer"};
};

class GameTilesView final : public views::RootView {};

}  // namespace qs::lobby
