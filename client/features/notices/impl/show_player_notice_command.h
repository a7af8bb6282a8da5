/*
 * Declares the command that shows one notice and restarts the client after the player's answer. It
 * may first wait briefly for a picture, then waits for the popup. After either wait it compares
 * the restart counter, and a run overtaken by another restart ends in OperationCancelledException.
 */
#pragma once

#include "base/container.h"
#include "client/features/notices/show_player_notice_command.h"

namespace qs::app {
class IABTestModel;
class IRestartManager;
}  // namespace qs::app
namespace qs::assets {
class ICachedTexture;
class ITextureDownloadModel;
}  // namespace qs::assets
namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::notices {

class PlayerNoticesAnalyticsModel;

class ShowPlayerNoticeCommand final : public Object, public IShowPlayerNoticeCommand {
 public:
  Task<> Execute(std::shared_ptr<const PlayerNotice> notice) override;

 private:
  using Picture = std::shared_ptr<assets::ICachedTexture>;

  // True only for templates without a popup of their own, and only if the experiment asks for rich
  // notices.
  bool MayBeRich(const PlayerNotice& notice) const;
  // Returns null if the notice has no image or the download times out.
  Task<Picture> DownloadBackgroundImage(std::shared_ptr<const PlayerNotice> notice);
  // Returns normally if the player answered or cancelled. Other errors are reported and end in a
  // cancellation, which keeps Execute from restarting.
  Task<> OpenPlayerNoticePopup(std::shared_ptr<const PlayerNotice> notice, Picture image);

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  PlayerNoticesAnalyticsModel& _analytics = Inject<PlayerNoticesAnalyticsModel>();
  assets::ITextureDownloadModel& _textures = Inject<assets::ITextureDownloadModel>();
  app::IABTestModel& _abTestModel = Inject<app::IABTestModel>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
};

}  // namespace qs::notices
