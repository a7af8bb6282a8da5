#pragma once

#include <memory>
#include <string_view>

namespace qs {
class GameObject;
}

namespace qs::views {

// Builds the skeleton that replaces the template of a catalogued view or of the orientation prompt. Returns null if no
// row has that template, or if the client lacks the row's class.
std::shared_ptr<GameObject> GrowFromCatalogue(std::string_view location);

}  // namespace qs::views
