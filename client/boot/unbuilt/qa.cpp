/*
 * Lists two installers as unbuilt, one of them for the command registry.
 */
#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kQa({
    .Bindings = {"AutomationAndZavuzaziInstaller", "CommandRegistryInstaller"},
});

}  // namespace
}  // namespace qs::app
