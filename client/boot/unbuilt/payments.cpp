/*
 * Lists one binding, the payments service installer, as unbuilt.
 */
#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kPayments({
    .Bindings = {"PaymentsServiceInstaller"},
});

}  // namespace
}  // namespace qs::app
