/*
 * Extends the default notice popup with a background image that the payload brings along.
 */
#pragma once

#include "client/features/notices/ui/default_player_notice_presenter.h"
#include "client/gui/widgets/downloadable_image.h"

namespace qs::notices {

// A notice with its own background image.
class RichPlayerNoticeView final : public DefaultPlayerNoticesView {
 public:
  Ref<widgets::DownloadableImage> Background{"_background"};

  // Null keeps the template's background.
  void SetImage(std::shared_ptr<assets::ICachedTexture> backgroundTexture) {
    if (backgroundTexture) Background->SetCachedTexture(std::move(backgroundTexture));
  }
};

class RichPlayerNoticePresenter final : public views::Presenter<RichPlayerNoticeView, DefaultPlayerNoticePresenter> {
 public:
  void Initialize() override {
    DefaultPlayerNoticePresenter::Initialize();
    // Passes a copy of the pointer, so the payload keeps its own share of the texture. Payload
    // must already be set, as the base Initialize needs it too.
    View().SetImage(Payload->BackgroundImage);
  }
};

}  // namespace qs::notices
