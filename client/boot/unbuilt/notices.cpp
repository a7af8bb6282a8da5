#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

// The two age assurance views have classes, but a class is registered only once a presenter is bound to it.
const Unbuilt kNotices({
    .Bindings = {"QrCodeInstaller", "AgeGateInstaller"},
    .Views = {"AgeAssurancePlayerNoticesView", "AgeGatePlayerNoticeView", "AgeAssuranceFailedView",
              "PlayerNoticeAgeAssuranceQRCode"},
});

}  // namespace
}  // namespace qs::app
