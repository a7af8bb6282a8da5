#pragma once

#include <memory>

namespace qs {

class DataAsset;
class DataType;
class GameObject;
class IAssetFinder;
class Json;

// Makes the dormant tree of objects that a template describes:
//
//   {"name": "Popup", "components": [{"type": "InfoPopupView", "fields": {"_closeButton": "/Panel/Close"}}],
//    "children": [{"name": "Panel", "rect": {"size": [400, 300]}, "children": [...]}]}
//
// Beside its name an object may have "active", "tag", "layer", "rect" (anchorMin, anchorMax, pivot, position, size,
// rotation, scale), "components" and "children"; a component may be "enabled": false. Field values are plain JSON. A
// reference is the path of an object in the template, the name or path of another asset, or null.
//
// A child, or the whole template, can also be a copy of another template. What it lists is changed in the copy, or
// added to it:
//
//   {"name": "Close", "template": "Button", "children": [
//     {"name": "Label", "components": [{"type": "Text", "fields": {"FontSize": 40}}]}]}
//
// Throws TemplateException with the location: "/Panel/Close: Button: there is no field Colour".
std::shared_ptr<GameObject> ReadTemplate(const Json& json, IAssetFinder& assets);

// The most objects and components of the templates that are being read, and of all that a bundle has loaded. Templates
// of a few bytes can hold copies of each other, and would otherwise fill the memory.
inline constexpr int kMostObjects = 200'000;
// Those of the whole tree, with their components.
int CountObjects(const GameObject& root);

// Makes the record that a content file describes: {"type": "CurrencyText", "fields": {"Suffix": "M"}}.
std::shared_ptr<DataAsset> ReadData(const Json& json, IAssetFinder& assets);

}  // namespace qs
