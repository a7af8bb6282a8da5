/*
 * Registers the age check with the container in two installers: one for the popup that shows a QR
 * code, the other for the backend API, the shared model and analytics, the check itself and three
 * more popups. VerifyAgeCommand injects ShowAgeAssuranceQrCodeCommand, so the second installer
 * relies on a binding that the first one makes.
 */
#include "api/age_assurance/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/notices/age/impl/age_assurance_analytics.h"
#include "client/features/notices/age/impl/verify_age_command.h"
#include "client/features/notices/age/ui/age_assurance_popups.h"
#include "client/features/notices/age/ui/age_gate_popup.h"
#include "client/features/notices/age/ui/qr_code_popup.h"

namespace qs::notices {
namespace {

class QrCodeInstaller final : public Installer {
  void BindCommands() override { GetContainer().Bind<ShowAgeAssuranceQrCodeCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<PlayerNoticeAgeAssuranceQRCode, QrCodePresenter>();
  }
};

class AgeGateInstaller final : public Installer {
  void BindApi() override { Single<api::age_assurance::IAgeAssuranceApi, api::age_assurance::AgeAssuranceApi>(); }
  void BindModels() override {
    GetContainer().Bind<AgeAssuranceModel>();
    GetContainer().Bind<AgeAssuranceAnalytics>();
  }
  void BindCommands() override { GetContainer().Bind<VerifyAgeCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<AgeGatePlayerNoticeView, AgeGatePresenter>();
    binder.Bind<AgeAssurancePlayerNoticesView, AgeAssurancePresenter>();
    binder.Bind<AgeAssuranceFailedView, AgeAssuranceFailedPresenter>();
  }
};

// A new installer in this file also needs a row here: its name and the Install function made for
// its type.
const CompositionStep kSteps[] = {
    {"QrCodeInstaller", Install<QrCodeInstaller>},
    {"AgeGateInstaller", Install<AgeGateInstaller>},
};

}  // namespace
}  // namespace qs::notices
