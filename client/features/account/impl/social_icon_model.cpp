/*
 * Finds the address of the player's Facebook picture and turns it into a cached texture.
 * UserAvatar goes through GetUserIconUrl, so the tracking check covers both.
 */
#include "client/features/account/impl/social_icon_model.h"

#include "client/core/assets/texture_download_model.h"
#include "client/core/device/application_context.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/features/marketing/idfa_model.h"

namespace qs::account {

std::shared_ptr<assets::ICachedTexture> SocialIconModel::UserAvatar() {
  return _textures.GetFreshCachedTexture(GetUserIconUrl(DefaultUserIconWidth, DefaultUserIconHeight));
}

std::string SocialIconModel::GetUserIconUrl(int width, int height) {
  const bool needsConsent = device::IsApple(_context.Platform());
  // The tracking status is asked for on Apple platforms only. Without authorization the address is
  // empty, and UserAvatar passes it on like that.
  if (needsConsent && _tracking.AppTrackingStatus() != device::AppTrackingStatus::Authorized) return {};
  return _signIn.GetFacebookPicture(width, height);
}

}  // namespace qs::account
