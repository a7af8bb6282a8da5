#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kInbox({
    .Bindings = {"CrmInboxInstaller"},
    .Views = {"CrmInboxMenuView", "CrmPopupView"},
});

}  // namespace
}  // namespace qs::app
