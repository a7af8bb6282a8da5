#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kCrm({.Views = {"CatalogDynamicCrm"}});

}  // namespace
}  // namespace qs::app
