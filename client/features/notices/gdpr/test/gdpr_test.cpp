#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "api/gdpr/client.h"
#include "api/gdpr/records.h"
#include "api/init/records.h"
#include "api/notices/records.h"
#include "base/completion_source.h"
#include "base/promise_bridge.h"
#include "base/task_utils.h"
#include "client/core/device/engine_application.h"
#include "client/core/device/engine_lifecycle.h"
#include "client/core/device/native_message_box.h"
#include "client/core/network/data_router.h"
#include "client/features/notices/gdpr/impl/check_gdpr_status_command.h"
#include "client/features/notices/gdpr/impl/gdpr_model.h"
#include "client/features/notices/gdpr/impl/gdpr_service.h"
#include "client/features/notices/player_notices_model.h"
#include "client/features/notices/show_player_notice_command.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::notices::gdpr {
namespace {

using api::gdpr::GDPRConsentData;
using api::gdpr::IGDPRConsentData;
using api::init::IAbTest;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// Responds to each call only when the test tells it to.
class ConsentApi final : public Object, public api::gdpr::IGDPRApi {
 public:
  // Starts a fresh source for each call, so Answer and Fail settle the latest request. An earlier
  // request that is still open can no longer be answered.
  Task<std::shared_ptr<IGDPRConsentData>> GetStatus(CancellationToken) override {
    ++Calls;
    _answer = {};
    return _answer.GetTask();
  }
  // Has an effect once per request: a test that answers without a new call to GetStatus changes
  // nothing. Several tests rely on this to prove that the service really asked again.
  void Answer(GDPRConsentData data) { _answer.TrySetResult(std::make_shared<GDPRConsentData>(std::move(data))); }
  void Fail(std::string message) { _answer.TrySetException(std::make_exception_ptr(Exception(std::move(message)))); }

  int Calls = 0;

 private:
  CompletionSource<std::shared_ptr<IGDPRConsentData>> _answer;
};

// Plays the device in its three roles at once. It records what the service opens or shows, so the
// tests need no browser and no dialog.
class Device final : public Object,
                     public device::IEngineApplication,
                     public device::IEngineLifecycle,
                     public device::INativeMessageBox {
 public:
  void OpenUrl(const std::string& url) override { Urls.push_back(url); }
  std::string ExtractStackTrace() const override { return {}; }
  bool IsAndroid() const override { return true; }
  std::shared_ptr<IPromise<>> ShowMessageBox(const std::string&, const std::string& message,
                                             const std::string&) override {
    Message = message;
    // The box stays open until the test dispatches this promise, which stands for pressing its
    // button.
    return Button = Make<Promise<>>();
  }
  // Raises the pause and the return as a pair, as when the player reads the form in the browser.
  // The service takes the return as the moment to ask for the status again.
  void LeaveAndComeBack() {
    ApplicationPaused(true);
    ApplicationPaused(false);
  }

  std::vector<std::string> Urls;
  std::string Message;
  std::shared_ptr<Promise<>> Button;
};

class FtueNextGen final : public Object, public tutorials::IFtueNextGenModel {
 public:
  bool IsFeatureEnabled() const override { return IsEnabled; }
  bool IsEnabled = false;
};

// Serves both as the list of notices and as the command that shows them. Consent is what the test
// offers for the Gdpr template, and Shown is what the service passed to Execute.
class Notices final : public Object, public IPlayerNoticesModel, public IShowPlayerNoticeCommand {
 public:
  bool HasPendingNotices() const override { return false; }
  std::shared_ptr<const PlayerNotice> NextNotice() const override { return nullptr; }
  Task<> GetPendingNotices() override { co_return; }
  void NoticeShown(const PlayerNotice&) override {}
  Task<> SendAnswer(int, std::string, std::optional<int>, std::string) override { co_return; }
  std::shared_ptr<const PlayerNotice> GetUserControlledNotice(PlayerNoticeTemplateType type) override {
    return type == PlayerNoticeTemplateType::Gdpr ? Consent : nullptr;
  }
  // Finishes at once and restarts nothing, unlike the real command, so a test has to play the next
  // start itself.
  Task<> Execute(std::shared_ptr<const PlayerNotice> notice) override {
    Shown = std::move(notice);
    return Task<>::FromResult();
  }
  std::shared_ptr<const PlayerNotice> Consent, Shown;
};

class GdprTest : public testing::Test {
 protected:
  GdprTest() {
    container->Instance(api).As<api::gdpr::IGDPRApi>();
    container->Instance(device).As<device::IEngineApplication, device::IEngineLifecycle, device::INativeMessageBox>();
    container->Instance(viewManager).As<views::IQuellstarViewManager>();
    container->Instance(ftue).As<tutorials::IFtueNextGenModel>();
    container->Instance(notices).As<IPlayerNoticesModel, IShowPlayerNoticeCommand>();
    container->Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container->Bind<GdprService>().As<IGdprService>();
    service = container->Resolve<GdprService>();
    // Collects the reported consents in order, so the tests can check both the values and how
    // often the event was raised.
    service->ConsentUpdated += [this](bool isGiven) { consents.push_back(isGiven); };
  }
  // Publishes the variant through the real data router, so it reaches the service by its
  // subscription and not by a direct call.
  void SetExperiment(const char* variant) {
    const auto test =
        std::make_shared<api::init::AbTest>(api::init::AbTest{.ExperimentName = "gdpr", .Value = variant});
    container->Get<network::IDataRouterService>().Publish<network::RecordList<IAbTest>>({test});
  }

  const std::shared_ptr<ConsentApi> api = Make<ConsentApi>();
  const std::shared_ptr<Device> device = Make<Device>();
  const std::shared_ptr<views::RecordingViewManager> viewManager = Make<views::RecordingViewManager>();
  const std::shared_ptr<FtueNextGen> ftue = Make<FtueNextGen>();
  const std::shared_ptr<Notices> notices = Make<Notices>();
  const std::shared_ptr<Container> container = Make<Container>();
  std::shared_ptr<GdprService> service;
  std::vector<bool> consents;
};

TEST_F(GdprTest, LetsThePlayerInOnceTheFormIsAnswered) {
  // Execute runs up to its first wait before it returns, so the request is already open when the
  // next line answers it.
  const auto step = container->Create<CheckGdprStatusCommand>()->Execute();
  api->Answer({.ConsentRequired = true, .ConsentFormUrl = "forms.test/consent"});
  EXPECT_TRUE(viewManager->HasOpened(ViewDefinitions::GdprPopup));
  EXPECT_THAT(device->Urls, IsEmpty());  // the player is still reading

  viewManager->PayloadAs<Action>()();
  EXPECT_THAT(device->Urls, ElementsAre("http://forms.test/consent"));
  EXPECT_EQ(api->Calls, 1);

  device->LeaveAndComeBack();
  EXPECT_EQ(api->Calls, 2);
  // Coming back is not enough: the loading step waits for the answer to the second request.
  EXPECT_FALSE(step.IsDone());
  api->Answer({.OptionalConsent = false});
  EXPECT_TRUE(step.IsDone());
  // A refusal of the optional consent also ends the step. What counts is that the form was
  // answered, not how.
  EXPECT_THAT(consents, ElementsAre(false));
  device->LeaveAndComeBack();
  // Once the step is done, a later return to the client must not cause another request.
  EXPECT_EQ(api->Calls, 2);
}

TEST_F(GdprTest, AsksAnewWhenARestartTakesThePopupAway) {
  const auto first = container->Create<CheckGdprStatusCommand>()->Execute();
  api->Answer({.ConsentRequired = true, .ConsentFormUrl = "https://forms.test"});
  // The restart drops the open request. The second command must therefore ask again, or the next
  // Answer would meet a source that is already settled.
  service->Reset();
  // Clears the record of the first popup, so that the check below proves a second opening.
  viewManager->Opened = nullptr;
  const auto second = container->Create<CheckGdprStatusCommand>()->Execute();
  api->Answer({.ConsentRequired = true, .ConsentFormUrl = "https://forms.test"});
  EXPECT_TRUE(viewManager->HasOpened(ViewDefinitions::GdprPopup));
  viewManager->PayloadAs<Action>()();
  EXPECT_EQ(device->Urls.size(), 1u);

  // A response to a request from before the restart is ignored.
  device->LeaveAndComeBack();
  service->Reset();
  api->Answer({.ConsentRequired = true, .PopupText = "Late"});
  EXPECT_EQ(device->Message, "");
  // Commands from before a restart stay unfinished. If they completed, the old loading sequence
  // would go on beside the new one.
  EXPECT_FALSE(first.IsDone() || second.IsDone());
}

TEST_F(GdprTest, RestartsWithTheNoticeOfNewPlayers) {
  ftue->IsEnabled = true;
  notices->Consent = std::make_shared<PlayerNotice>(std::make_shared<api::notices::NoticeDetail>());
  const auto first = container->Create<CheckGdprStatusCommand>()->Execute();
  api->Answer({.ConsentRequired = true});
  EXPECT_TRUE(viewManager->HasOpened(ViewDefinitions::FtueNextGenGdprView));
  // With a consent notice at hand, the button shows that notice instead of opening an address.
  viewManager->PayloadAs<Action>()();
  EXPECT_EQ(notices->Shown, notices->Consent);
  // The show command has finished here, yet the step stays open, because the notice leads to a
  // restart and not to the next loading step.
  EXPECT_FALSE(first.IsDone());

  // The next start asks again, and later requests open the form again.
  notices->Consent = nullptr;
  const auto second = container->Create<CheckGdprStatusCommand>()->Execute();
  EXPECT_EQ(api->Calls, 2);
  api->Answer({.ConsentRequired = true, .ConsentFormUrl = "https://forms.test"});
  viewManager->PayloadAs<Action>()();
  EXPECT_THAT(device->Urls, ElementsAre("https://forms.test"));
}

// Without a form address there is nothing to open, so the service shows the text in a message box
// and fails the request once its button is pressed.
TEST_F(GdprTest, FailsWhereConsentCannotBeGivenOrAskedFor) {
  auto request = ToTask(service->RequestConsent(nullptr));
  api->Answer({.ConsentRequired = true, .PopupText = "We need your consent"});
  EXPECT_EQ(device->Message, "We need your consent");
  device->Button->Dispatch();
  EXPECT_THROW(request.Result(), InvalidOperationException);
  EXPECT_THAT(consents, IsEmpty());

  request = ToTask(service->RequestConsent(nullptr));
  api->Fail("offline");
  EXPECT_THROW(request.Result(), Exception);
  request = ToTask(service->RequestConsent(nullptr));
  // This one message counts as "no consent needed" and fulfils the request, while other failures
  // such as "offline" reach the caller. The text must match what the service looks for.
  api->Fail("Consent Status Url is null");
  EXPECT_NO_THROW(request.Result());
}

TEST_F(GdprTest, SharesOneRequestAndObeysTheExperiment) {
  const auto request = service->RequestConsent(nullptr);
  // A second caller gets the same promise while the first request is open, so the backend is asked
  // once.
  EXPECT_EQ(service->RequestConsent(nullptr), request);
  EXPECT_EQ(api->Calls, 1);
  api->Answer({.ConsentFormUrl = "https://forms.test"});
  EXPECT_EQ(request->State(), PromiseState::Fulfilled);
  // OptionalConsent was left out of the answer, and the service reports that as a consent given.
  EXPECT_THAT(consents, ElementsAre(true));
  EXPECT_TRUE(service->CanReviewConsent());

  SetExperiment("disabled");
  EXPECT_FALSE(service->CanReviewConsent());
  // With the experiment disabled, request and review are fulfilled at once, without a call to the
  // backend or an opened page.
  EXPECT_EQ(service->RequestConsent(nullptr)->State(), PromiseState::Fulfilled);
  EXPECT_EQ(service->ReviewConsent()->State(), PromiseState::Fulfilled);
  EXPECT_EQ(api->Calls, 1);
  EXPECT_THAT(device->Urls, IsEmpty());
  SetExperiment("enabled");
  // The form address from the first answer has survived the switch, so the review is available
  // again without a new request.
  EXPECT_TRUE(service->CanReviewConsent());

  service->CheckConsent();
  api->Answer({.ConsentRequired = true, .OptionalConsent = false});
  // CheckConsent reports the optional consent even though the answer also says that consent is
  // required.
  EXPECT_THAT(consents, ElementsAre(true, false));
  EXPECT_FALSE(TaskUtils::RunAndCheckForUnobservedTaskException([&] {
    service->CheckConsent();
    api->Fail("offline");
  })) << "being offline would be reported as an error";
}

TEST_F(GdprTest, OffersTheReviewToTheSettingsScreen) {
  const auto model = container->Create<GdprModel>();
  int asked = 0, free = 0;
  model->ComplianceRequired += [&] { ++asked; };
  model->ComplianceNotRequired += [&] { ++free; };
  const auto request = model->CheckGdprConsentStatus();
  api->Answer({.ConsentRequired = true, .ConsentFormUrl = "https://forms.test", .PopupText = "Please read"});
  EXPECT_EQ(asked, 1);
  EXPECT_EQ(model->Message(), "Please read");
  model->AskAboutGdprCompleted();
  device->LeaveAndComeBack();
  // An answer without ConsentRequired tells the screen that nothing more is needed.
  api->Answer({});
  EXPECT_EQ(free, 1);

  const auto review = service->ReviewConsent();
  model->ReviewGdprConsentStatus();
  // One opening each for AskAboutGdprCompleted, ReviewConsent and ReviewGdprConsentStatus. The
  // address is still known although the last answer carried none.
  EXPECT_EQ(device->Urls.size(), 3u);
  // The answers above have already reported a consent, which would spoil the exact comparison
  // below.
  consents.clear();
  // The review keeps listening after the first answer: each return asks again and each answer is
  // reported.
  for (const bool isGiven : {true, false}) {  // he goes back to the form after a look at the client
    device->LeaveAndComeBack();
    api->Answer({.OptionalConsent = isGiven});
  }
  EXPECT_THAT(consents, ElementsAre(true, false));

  service->Reset();
  EXPECT_FALSE(model->CanReviewConsent()) << "another account has another form";
}

}  // namespace
}  // namespace qs::notices::gdpr
