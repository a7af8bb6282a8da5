/*
 * Declares the avatar model, which caches nothing itself: each call asks the injected models
 * again. An authorization given later therefore counts from the next call, without a reset.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/account/social_icon_model.h"

namespace qs::assets {
class ITextureDownloadModel;
}
namespace qs::device {
class IApplicationContext;
}
namespace qs::marketing {
class IIdfaModel;
}

namespace qs::account {

class ISocialSignInModel;

class SocialIconModel final : public Model, public ISocialIconModel {
 public:
  std::shared_ptr<assets::ICachedTexture> UserAvatar() override;
  // Empty on an Apple platform until tracking is authorized, so callers must be ready for an empty
  // address.
  std::string GetUserIconUrl(int width, int height) override;

 private:
  ISocialSignInModel& _signIn = Inject<ISocialSignInModel>();
  assets::ITextureDownloadModel& _textures = Inject<assets::ITextureDownloadModel>();
  marketing::IIdfaModel& _tracking = Inject<marketing::IIdfaModel>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
};

}  // namespace qs::account
