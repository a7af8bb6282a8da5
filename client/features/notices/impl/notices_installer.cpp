/*
 * Wires the notices feature into the client: the backend API, the model with the pending notices,
 * the commands that process and show them, and the presenters of their popups. It also names the
 * loading step that runs IProcessPlayerNoticesCommand.
 */
#include "api/notices/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/notices/impl/player_notices_model.h"
#include "client/features/notices/impl/process_player_notices_command.h"
#include "client/features/notices/impl/show_player_notice_command.h"
#include "client/features/notices/player_notices_analytics_model.h"
#include "client/features/notices/ui/default_player_notice_presenter.h"
#include "client/features/notices/ui/gdpr_notice_popup.h"
#include "client/features/notices/ui/rich_player_notice_popup.h"

namespace qs::notices {
namespace {

class PlayerNoticesInstaller final : public Installer {
  void BindApi() override { Single<api::notices::INoticeApi, api::notices::NoticeApi>(); }
  void BindModels() override { Model<IPlayerNoticesModel, PlayerNoticesModel>(); }
  // Process depends on Show, and both depend on the model, so these bindings belong together.
  void BindCommands() override {
    Transient<IProcessPlayerNoticesCommand, ProcessPlayerNoticesCommand>();
    Transient<IShowPlayerNoticeCommand, ShowPlayerNoticeCommand>();
  }
  // The popups of the age checks are bound with those checks, in the slot "AgeGateInstaller".
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<RichPlayerNoticeView, RichPlayerNoticePresenter>();
    // This view and the default one share a presenter, while the rich popup and GDPRNoticeView
    // have their own.
    binder.Bind<GdprPlayerNoticeView, DefaultPlayerNoticePresenter>();
    binder.Bind<DefaultPlayerNoticesView, DefaultPlayerNoticePresenter>();
    binder.Bind<GDPRNoticeView, GDPRNoticePresenter>();
  }
};

const CompositionStep kSteps[] = {
    {"PlayerNoticesAnalyticsModel", BindAllInterfaces<PlayerNoticesAnalyticsModel>},
    {"PlayerNoticesInstaller", Install<PlayerNoticesInstaller>},
};

// The step completes normally only if no notice is pending. After showing one, the bound command
// ends in a cancellation, so the steps behind it do not run.
const preloader::LoadingStep kLoadingSteps[] = {
    {"ProcessPlayerNoticesCommand",
     preloader::With<IProcessPlayerNoticesCommand>(&IProcessPlayerNoticesCommand::Execute)},
};

}  // namespace
}  // namespace qs::notices
