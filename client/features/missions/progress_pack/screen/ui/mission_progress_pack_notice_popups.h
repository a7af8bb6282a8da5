/*
 * Declares three small popups about the pack: expired, payment completed and expires soon. The
 * first two share one presenter template, which differs only in the view, the payload and the
 * payload member that holds the callback. That callback arrives through SetPayload and runs when
 * the popup closes. The third has a button that can lead to the pack's screen, so it has a
 * presenter of its own.
 */
#pragma once

#include <functional>
#include <utility>

#include "client/features/missions/progress_pack/mission_progress_pack_payloads.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"

namespace qs::missions {

class IMissionProgressPackModel;
class IOpenMissionProgressPackMainViewCommand;

// Adds nothing to the base, but gives the popup a type of its own for the presenter template.
class MissionProgressPackExpiredView final : public views::BaseClosableView {};

class MissionProgressPackPaymentCompletedView final : public views::BaseClosableView {};

class MissionProgressPackExpiresSoonView final : public views::BaseClosableView {
 public:
  // Raised for a click on OkButton, so that the presenter does not depend on the button itself.
  Event<> OkButtonClicked;

  Ref<Button> OkButton{"_okButton"};

  void Initialize() override;
};

// Tells the popup's opener, if it wants to know, when the player closes the popup.
template <class TView, class TPayload, std::function<void()> TPayload::* kOnClose>
class MissionProgressPackNoticePresenter final : public views::BaseClosablePresenter<TView>,
                                                 public views::IPayloadReceiver<TPayload> {
  using Base = views::BaseClosablePresenter<TView>;

 public:
  // Takes just the callback that kOnClose points to; the rest of the payload is dropped.
  void SetPayload(TPayload payload) override { _onClose = std::move(payload.*kOnClose); }
  void Initialize() override { this->View().CloseClicked += {this, &MissionProgressPackNoticePresenter::CloseView}; }

 private:
  // Overriding CloseView, rather than handling the click alone, also reports a close that comes
  // through this method by another route.
  void CloseView() override {
    // Emptying _onClose before the call means that the callback runs at most once, even if it
    // leads back into CloseView. An empty callback is skipped.
    if (const auto onClose = std::exchange(_onClose, nullptr)) onClose();
    Base::CloseView();
  }

  // Empty if the opener passed no callback, or once it has been taken for its call.
  std::function<void()> _onClose;
};

using MissionProgressPackExpiredPresenter =
    MissionProgressPackNoticePresenter<MissionProgressPackExpiredView, MissionProgressPackExpiredPayload,
                                       &MissionProgressPackExpiredPayload::OnClose>;
using MissionProgressPackPaymentCompletedPresenter =
    MissionProgressPackNoticePresenter<MissionProgressPackPaymentCompletedView,
                                       MissionProgressPackPaymentCompletedPayload,
                                       &MissionProgressPackPaymentCompletedPayload::OnCompleted>;

class MissionProgressPackExpiresSoonPresenter final
    : public views::BaseClosablePresenter<MissionProgressPackExpiresSoonView> {
 public:
  void Initialize() override;

 private:
  void OnOkButtonClicked();

  IMissionProgressPackModel& _pack = Inject<IMissionProgressPackModel>();
  IOpenMissionProgressPackMainViewCommand& _openPack = Inject<IOpenMissionProgressPackMainViewCommand>();
};

}  // namespace qs::missions
