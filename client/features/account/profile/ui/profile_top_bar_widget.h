/*
 * Puts the player's avatar on the top bar once, when the presenter initializes, by handing the
 * social icon model's texture to the view. Nothing here subscribes to later avatar changes.
 */
#pragma once

#include <memory>

#include "client/features/account/social_icon_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/downloadable_image.h"

namespace qs::account {

// The player's picture on the top bar.
class ProfileTopBarWidgetView final : public views::SubView {
 public:
  Ref<widgets::DownloadableImage> UserAvatar{"_userAvatar"};

  // With null, the template's own image stays.
  void SetTexture(const std::shared_ptr<assets::ICachedTexture>& texture) {
    // Returning before SetActive also leaves the object's active state as it was.
    if (!texture) return;
    UserAvatar->Owner().SetActive(true);
    UserAvatar->SetCachedTexture(texture);
  }
};

class ProfileTopBarWidgetPresenter final : public views::BasePresenter<ProfileTopBarWidgetView> {
 public:
  void Initialize() override { View().SetTexture(_socialIcon.UserAvatar()); }

 private:
  ISocialIconModel& _socialIcon = Inject<ISocialIconModel>();
};

}  // namespace qs::account
