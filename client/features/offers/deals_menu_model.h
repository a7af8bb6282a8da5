#pragma once

namespace qs::offers {

// The menu that lists the player's offers in the lobby.
class IDealsMenuModel {
 public:
  virtual ~IDealsMenuModel() = default;
  // Opens the menu without the player asking for it. Returns false if it is not the time for that.
  virtual bool TryShowDealsMenu() = 0;
};

}  // namespace qs::offers
