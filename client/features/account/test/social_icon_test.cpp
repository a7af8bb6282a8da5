/*
 * Checks when the social icon model offers a picture URL and that equal URLs share one download. A
 * single fake object plays the sign-in, tracking and device roles, and a separate container
 * combines it with the stage's texture download model. The test changes the fake's fields between
 * cases and reads the same icon model again, so the model has to consult them at each call.
 */
#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/core/assets/cached_texture.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/device/application_context.h"
#include "client/core/device/testing/fake_application_context.h"
#include "client/features/account/impl/social_icon_model.h"
#include "client/features/account/testing/fake_social_sign_in_model.h"
#include "client/features/marketing/idfa_model.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::account {
namespace {

// Container::Instance registers one object under the three listed interfaces, so a change to its
// fields reaches the model through each of them.
struct IconOwner final : Object, FakeSocialSignInModel, marketing::IIdfaModel, device::FakeApplicationContext {
  using Interfaces = TypeList<ISocialSignInModel, IIdfaModel, IApplicationContext>;

  bool HasFacebook = true;
  device::AppTrackingStatus Tracking = device::AppTrackingStatus::Unknown;

  // The size goes into the path, so the URL shows which dimensions the model asked for.
  std::string GetFacebookPicture(int width, int height) const override {
    return HasFacebook ? "https://social.test/" + std::to_string(width) + 'x' + std::to_string(height) : "";
  }
  device::AppTrackingStatus AppTrackingStatus() const override { return Tracking; }

  bool IsAnyAccountConnected() const override { return HasFacebook; }
  bool ShouldRequestIdfaOnStartup() const override { return false; }
  // Throws because looking up an icon must not prompt the player for permission.
  Task<device::AppTrackingStatus> RequestAppTrackingPermission() override { throw Exception("Not expected"); }
};

TEST(SocialIcon, NeedsAnAccountAndOnAppleDevicesTheTrackingPermission) {
  using Kind = device::Platform;
  using Tracking = device::AppTrackingStatus;
  app::ClientStage stage;
  stage.StartToLobby();
  EXPECT_EQ(stage.Get<ISocialIconModel>().UserAvatar(), nullptr);  // a guest

  const auto owner = Make<IconOwner>();
  const auto container = Make<Container>();
  container->Instance(owner).AsAllInterfaces();
  container->Instance(stage.Container().Resolve<assets::ITextureDownloadModel>());
  const std::shared_ptr<ISocialIconModel> icons = container->Create<SocialIconModel>();

  // Denied tracking does not matter on Android, while the iPhone and iPad cases need Authorized.
  // The expected 128x128 is the size used when the caller names none.
  const std::tuple<bool, Kind, Tracking, const char*> cases[] = {
      {false, Kind::Android, Tracking::Authorized, ""},
      {true, Kind::Android, Tracking::Denied, "https://social.test/128x128"},
      {true, Kind::IPhone, Tracking::NotDetermined, ""},
      {true, Kind::IPad, Tracking::Denied, ""},
      {true, Kind::IPad, Tracking::Authorized, "https://social.test/128x128"},
  };
  for (const auto& [hasFacebook, kind, tracking, url] : cases) {
    std::tie(owner->HasFacebook, owner->Kind, owner->Tracking) = std::tie(hasFacebook, kind, tracking);
    EXPECT_EQ(icons->GetUserIconUrl(), url);
    const auto avatar = icons->UserAvatar();
    EXPECT_EQ(avatar ? avatar->Url() : "", url);
  }
  EXPECT_EQ(icons->GetUserIconUrl(50, 40), "https://social.test/50x40");
  stage.Step(2);
  // Two cases produced an avatar for this URL, but the texture was requested once.
  EXPECT_EQ(stage.Backend().Sent("GET /128x128").size(), 1u);
}

}  // namespace
}  // namespace qs::account
