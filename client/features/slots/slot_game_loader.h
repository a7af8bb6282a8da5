#pragma once

namespace qs::slots {

// Leads into slot games and out of them.
class ISlotGameLoader {
 public:
  virtual ~ISlotGameLoader() = default;

  // While another loading screen is open.
  virtual void OpenGameFromAnotherLoader(int gameId) = 0;
  // To the lobby.
  virtual void ExitGame() = 0;
};

}  // namespace qs::slots
