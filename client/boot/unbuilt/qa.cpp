#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kQa({
    .Bindings = {"DebugConsoleLogListener", "DebugConsole", "AutomationAndZavuzaziInstaller",
                 "CommandRegistryInstaller"},
});

}  // namespace
}  // namespace qs::app
