#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kShop({
    .Bindings = {"PaymentReceiptInstaller"},
    .LoadingSteps = {"PaymentReceiptModel"},
    .Handlers = {"PaymentReceiptHandler"},
    .Views = {"PaymentReceiptsPopupView"},
});

}  // namespace
}  // namespace qs::app
