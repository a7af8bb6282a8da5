#pragma once

#include "client/core/audio/idle_music.h"
#include "client/features/topbar/top_bar_container_view.h"
#include "client/gui/views/root_view.h"

namespace qs::lobby {

// The frame of the lobby. The game tiles are on a separate layer behind it.
class LobbyView final : public views::RootView {
 public:
  Ref<topbar::TopBarContainerView> TopBar{"_topBarContainer"};

  void Initialize() override {
    RootView::Initialize();
    _idleMusicPlayer = Owner().Get<audio::IdleMusicPlayer>();
  }
  // Does nothing if the music is playing, or if the template has none.
  void RestartIdleMusic() {
    if (_idleMusicPlayer) _idleMusicPlayer->Play();
  }

 private:
  Handle<audio::IdleMusicPlayer> _idleMusicPlayer;
};

}  // namespace qs::lobby
