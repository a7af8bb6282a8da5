/*
 * Lists one view, the catalog's product information, as unbuilt.
 */
#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kShop({
    .Views = {"CatalogProductInformationView"},
});

}  // namespace
}  // namespace qs::app
