/*
 * Provides the fixture shared by the error tests. It puts fake texts, user, analytics and
 * monitoring into the stage's container, binds the real reporter and the error slots around them,
 * and then initializes the composition. Tests report through Reporter, close the popup with
 * Dismiss, and check the UI state, the fakes or the last monitoring record.
 */
#pragma once

#include <algorithm>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/account/current_user_info_model.h"
#include "client/core/analytics/analytics_model.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/wiring/composition.h"
#include "client/gui/errors/impl/error_reporter.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::errors {

// The transparent std::less<> lets the map be searched with a string_view. GetRawValue and
// Translate need a key that HasKey accepts, because they read the found entry without a check.
struct TestTexts final : localisation::ILocalizationManager {
  std::map<std::string, std::string, std::less<>> Texts{
      {"ERROR_GENERIC_TITLE", "Oh no"}, {"ERROR_GENERIC", "Something broke"}, {"ERROR_BONUS_CLAIM", "No bonus"}};

  bool HasKey(std::string_view key) const override { return Texts.contains(key); }
  std::string GetRawValue(std::string_view key) const override { return Texts.find(key)->second; }
  std::string Translate(std::string_view key, std::span<const FormatValue>) const override { return GetRawValue(key); }
};

struct TestUser final : account::ICurrentUserInfoModel {
  std::string Id;
  const std::string& GameAccountId() const override { return Id; }
};

// One object serves both analytics interfaces, so a test finds the shown error ids and the number
// of stopped recordings in one place.
struct TestAnalytics final : analytics::IAnalyticsModel, analytics::IInteractionAnalyticsModel {
  std::vector<std::string> Shown;
  int Stops = 0;

  void LogHandledErrorShown(const std::string& errorId) override { Shown.push_back(errorId); }
  void StartRecording(const std::string&, std::source_location) override {}
  void StopRecording() override { ++Stops; }
};

// The client's error handling and all view layers, on a fake device that the test controls.
class ErrorsTest : public testing::Test {
 protected:
  ErrorsTest() {
    // The texts are set up before any error service is bound.
    utils::ApplicationFacade::Initialize({.LocalizationManager = std::make_shared<TestTexts>()});
    auto& container = _stage.Container();
    container.Instance(_monitoring).As<monitoring::INewRelicFunnelService>();
    container.Instance(_user).As<account::ICurrentUserInfoModel>();
    container.Instance(_analytics).As<analytics::IAnalyticsModel, analytics::IInteractionAnalyticsModel>();
    // Override puts the real reporter in place of an earlier binding.
    container.Bind<ErrorReporter>().As<IErrorReporter>().Override();
    // ErrorManager and NetworkLossPopupManager are left out, since the tests that need them create
    // them.
    const std::vector<std::string_view> ours{"DecoratedErrorProvider", "ErrorPopupManager", "ErrorPopupLayer",
                                             "ServerBusyService"};
    // Slots are bound in the order of the composition, not in that of the list above. A name
    // without a slot is passed over without a message.
    for (const auto& slot : Composition::BindingOrder().Slots()) {
      if (std::ranges::find(ours, slot.Name) != ours.end()) slot.Value(container);
    }
    // Comes last, when the bindings are complete.
    Composition::Initialize(container);
  }

  IErrorReporter& Reporter() { return _stage.Container().Get<IErrorReporter>(); }
  bool IsActive(app::UIState state) { return _stage.Container().Get<app::IUIStateModel>().GetActiveStatus(state); }

  // Returns an attribute of the last exception sent to monitoring.
  std::string Recorded(const std::string& attribute) const {
    // Needs at least one recorded exception. A missing attribute gives "none".
    return Json(_monitoring->Exceptions.back().Attributes)[attribute].Or(std::string("none"));
  }

  void Dismiss() {
    _stage.Tap("ErrorView/_button");
    // Lets the popup close and the next one appear before the test goes on.
    _stage.Step(2);
  }

  // Declared first, so the stage exists before the constructor fills its container and is
  // destroyed after the other members. The UI state model is requested here because IsActive reads
  // it and the constructor's list does not bind it.
  views::ViewStage _stage{"UIStateModel"};
  // Shared with the container, so the test sees what the services write into the fakes.
  const std::shared_ptr<monitoring::RecordingFunnelService> _monitoring = Make<monitoring::RecordingFunnelService>();
  const std::shared_ptr<TestUser> _user = std::make_shared<TestUser>();
  const std::shared_ptr<TestAnalytics> _analytics = std::make_shared<TestAnalytics>();
};

}  // namespace qs::errors
