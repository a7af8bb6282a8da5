/*
 * Lists one view, the piggy bank's purchase-complete popup, as unbuilt.
 */
#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kPiggybank({.Views = {"PiggyBankPurchaseCompletePopupView"}});

}  // namespace
}  // namespace qs::app
