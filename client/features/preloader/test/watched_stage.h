#pragma once

#include <gmock/gmock.h>

#include <map>
#include <string>
#include <vector>

#include "base/completion_source.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/preloader/ui/preloader_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::preloader {

using Lines = std::vector<std::string>;
using views::ViewDefinitions;

// The whole client with every loading slot filled. Each slot records that it ran, then does its feature's work if the
// feature is built.
class WatchedStage : public app::ClientStage {
 public:
  WatchedStage() {
    UseEnglishTexts();
    const auto order = std::make_shared<LoadingOrder>();
    for (const LoadingSlots* table : LoadingOrder::OfAllFeatures().Tables()) {
      for (const auto& slot : table->Slots()) order->Fill(slot.Name, Watch(std::string(slot.Name), slot.Value));
    }
    Container().Instance(order).Override();
    Container().Instance(Monitoring).As<monitoring::INewRelicFunnelService>().Override();
  }

  Lines Steps;
  std::map<std::string, std::string> PercentAt;  // the percentage when each step last started
  std::map<std::string, LoadingWork> Instead;    // replaces a step's work for one run
  const std::shared_ptr<monitoring::RecordingFunnelService> Monitoring = Make<monitoring::RecordingFunnelService>();

  // The step's next run does its work, but completes only when the test completes the returned source.
  CompletionSource<> Hold(const std::string& step) {
    const CompletionSource<> end;
    Instead[step] = [end, own = _own[step]](qs::Container& container, ProgressSink progress) {
      if (own) own(container, progress).Ignore();
      return end.GetTask();
    };
    return end;
  }
  int Runs(const std::string& step) const { return static_cast<int>(std::ranges::count(Steps, step)); }
  void WaitForStep(const std::string& step) {
    WaitUntil([&] { return Runs(step) > 0; });
  }

  template <class View>
  View* Shown() {
    const auto all = Engine().GetScene().FindAll<View>();
    return all.empty() ? nullptr : all.back();
  }
  std::string Percent() {
    const auto* screen = Shown<PreloaderView>();
    return screen ? screen->ProgressValueText->GetText() : "";
  }

  void DismissError(const std::string& words) {
    WaitUntil([&] { return Shows(words); }, 120);
    Tap("ErrorView/_button");
  }

 private:
  LoadingWork Watch(std::string name, LoadingWork own) {
    _own[name] = own;
    return [=, this](qs::Container& container, ProgressSink progress) {
      Steps.push_back(name);
      PercentAt[name] = Percent();
      if (const auto other = Instead.extract(name)) return other.mapped()(container, progress);
      return own ? own(container, progress) : Task<>::FromResult();
    };
  }

  std::map<std::string, LoadingWork> _own;
};

inline std::exception_ptr Failure(const char* message) { return std::make_exception_ptr(Exception(message)); }

}  // namespace qs::preloader
