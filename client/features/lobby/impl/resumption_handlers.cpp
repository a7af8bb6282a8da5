/*
 * Brings back what the player paid for but did not finish: a store purchase or a wheel spin. Each
 * handler asks its model whether something is pending, records there that it has been presented,
 * and then opens the view.
 */
#include "client/features/store/store_model.h"
#include "client/features/zarnel/zarnel_wheel_extensions.h"
#include "client/features/zarnel/zarnel_wheel_model.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/popups/listening_handler.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {
namespace {

// Offers to finish a purchase once in each visit to the lobby or a game, and whenever one is left unfinished.
class ResumePaymentHandler final : public ListeningHandler {
 public:
  // The flag lives in the store model and outlasts this handler, so each new handler clears it to
  // allow one more attempt.
  ResumePaymentHandler() { _store.SetResumptionAttempted(false); }

  bool TryExecuteAction() override {
    if (!_store.IsResumptionRequired() || _store.ResumptionAttempted()) return false;
    _store.SetResumptionAttempted(true);
    OpenPopup();
    return true;
  }

 private:
  void Subscribe() override {
    // Neither checks nor sets the attempted flag, so a purchase that becomes unfinished after the
    // first offer still opens the popup.
    Listen(_store.IsResumptionRequiredChanged, [this](bool isRequired) {
      if (isRequired) OpenPopup();
    });
  }

  void OpenPopup() { _viewManager.OpenView(views::ViewDefinitions::PaymentResumptionRequired); }

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  store::IStoreModel& _store = Inject<store::IStoreModel>();
};

// Resumes a wheel spin that was paid for but not played.
class ZarnelWheelHandler final : public Object, public IHandler {
 public:
  bool TryExecuteAction() override {
    if (!_wheel.SpinResumptionPending()) return false;
    // The subtype is read before PendingSpinShown(), after which the model need not report this
    // spin as pending. The same subtype then selects the bonus, so the themed view and its payload
    // describe the same spin.
    const zarnel::ZarnelWheelSpinViewPayload spin{_wheel.ResumptionBonusSubType(), "PaymentResumption"};
    _wheel.PendingSpinShown();
    const auto bonus = _wheel.GetBonus(spin.BonusSubType);
    _viewManager.OpenView(zarnel::ZarnelWheelExtensions::GetZarnelWheelSpinViewDefinitionWithThemeCode(bonus),
                          {.Payload = views::Payload(spin)});
    return true;
  }

 private:
  zarnel::IZarnelWheelModel& _wheel = Inject<zarnel::IZarnelWheelModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

const HandlerSlot kResumptionHandlersSlots[] = {
    {"ResumePaymentHandler", MakeHandler<ResumePaymentHandler, store::IStoreModel>},
    {"ZarnelWheelHandler", MakeHandler<ZarnelWheelHandler, zarnel::IZarnelWheelModel>},
};

}  // namespace
}  // namespace qs::popups
