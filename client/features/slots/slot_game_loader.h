#pragma once

namespace qs::slots {

// Opens and exits slot games.
class ISlotGameLoader {
 public:
  virtual ~ISlotGameLoader() = default;

  // Use while another loading screen is open.
  virtual void OpenGameFromAnotherLoader(int gameId) = 0;
  // Returns to the lobby.
  virtual void ExitGame() = 0;
};

}  // namespace qs::slots
