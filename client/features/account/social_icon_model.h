#pragma once

#include <memory>
#include <string>

namespace qs::assets {
class ICachedTexture;
}

namespace qs::account {

// The player's picture from a social network.
class ISocialIconModel {
 public:
  static constexpr int DefaultUserIconWidth = 128;
  static constexpr int DefaultUserIconHeight = 128;

  virtual ~ISocialIconModel() = default;

  // Null if there is no picture. It is never stored on disk.
  virtual std::shared_ptr<assets::ICachedTexture> UserAvatar() = 0;
  // Empty without a Facebook account, and on an Apple device whose player has not allowed tracking.
  virtual std::string GetUserIconUrl(int width = DefaultUserIconWidth, int height = DefaultUserIconHeight) = 0;
};

}  // namespace qs::account
