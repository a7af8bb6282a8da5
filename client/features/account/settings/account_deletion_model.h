#pragma once

#include <optional>
#include <string>

namespace qs::account {

// The web page on which the player can have the account deleted.
class IAccountDeletionModel {
 public:
  virtual ~IAccountDeletionModel() = default;

  virtual bool IsEnabled() const = 0;
  // Holds the player's token: never log it. Nullopt if the backend has sent no page.
  virtual std::optional<std::string> DeleteAccountUrl() const = 0;
  virtual bool IsIOSPlatform() const = 0;
};

}  // namespace qs::account
