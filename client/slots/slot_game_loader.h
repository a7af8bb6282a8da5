#pragma once

namespace qs::slots {

// Leads into slot games and out of them.
class ISlotGameLoader {
 public:
  virtual ~ISlotGameLoader() = default;

  // To the lobby.
  virtual void ExitGame() = 0;
};

}  // namespace qs::slots
