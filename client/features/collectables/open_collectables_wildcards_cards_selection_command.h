#pragma once

namespace qs::collectables {

// Lets the player choose one of his wildcards.
class IOpenCollectablesWildcardsCardsSelectionCommand {
 public:
  virtual ~IOpenCollectablesWildcardsCardsSelectionCommand() = default;
  // Fetches the wildcards first if `shouldRefresh`.
  virtual void Execute(bool shouldRefresh) = 0;
};

}  // namespace qs::collectables
