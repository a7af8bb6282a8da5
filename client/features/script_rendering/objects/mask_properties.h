#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "client/features/script_rendering/frames/commands.h"
#include "engine/scene/game_object.h"

namespace qs::script_rendering {

// For debugging: shows on an engine object which masks its element asks for.
class MaskProperties final : public Component {
 public:
  std::uint32_t MaskBits = 0;
  std::uint32_t RootId = 0;
  std::uint32_t MaskBank = 0;
  std::string UserData;  // all banks

  static MaskProperties& Attach(GameObject& object, const MaskInfo& info, std::string banks) {
    auto& added = object.Add<MaskProperties>();
    added.UpdateMaskInfo(info);
    added.UserData = std::move(banks);
    return added;
  }

  void UpdateMaskInfo(const MaskInfo& info) {
    MaskBits = info.MaskBits;
    RootId = info.MaskRootId;
    MaskBank = info.MaskBank;
  }
};

}  // namespace qs::script_rendering
