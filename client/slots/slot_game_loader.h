#pragma once

namespace qs::slots {

// Takes the player into a slot game, whoever provides it.
class ISlotGameLoader {
 public:
  virtual ~ISlotGameLoader() = default;
  // While another loading screen is open.
  virtual void OpenGameFromAnotherLoader(int gameId) = 0;
};

}  // namespace qs::slots
