#pragma once

#include <string>

#include "client/features/lobby/tiles/jackpot_bar_view.h"
#include "engine/ui/text.h"

namespace qs::lobby {

// The header behind the tiles of a group.
class GameTileGroupItem final : public Component {
 public:
  Ref<JackpotBarView> SharedJackpotBar{"SharedJackpotBar", Presence::Optional};

  // The strip does not call this: a header keeps the heading of its template.
  void SetHeading(const std::string& displayName) {
    if (_heading) _heading->SetText(displayName);
  }

 private:
  Ref<Text> _heading{"_heading", Presence::Optional};
};

}  // namespace qs::lobby
