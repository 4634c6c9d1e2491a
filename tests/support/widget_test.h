#pragma once

#include <utility>

#include "core/device/addressable_manager.h"
#include "engine/canvas.h"
#include "engine/template.h"
#include "tests/support/screen_test.h"

// Widgets on a canvas of 2560 x 1440, made from a line of layout, and a notebook for what they tell.
struct WidgetTest : ScreenTest {
  WidgetTest() {
    canvas.AddComponent<Canvas>();
    AddressableManager::GetInstance()->StartRemoteAddressable();  // there is no server to wait for
    Loop::Frame(0);
  }

  template <class T>
  T& Make(const std::string& xml) {
    Node& node = Templates::FromText(xml, "test", &canvas);
    Loop::Frame(0);
    return *node.GetComponent<T>();
  }
  template <class T = Node>
  static T& Find(const Component& widget, const std::string& path) {
    Node* node = widget.GetNode().FindBelow(path);
    if (!node) throw std::runtime_error("there is no " + path);
    if constexpr (std::is_same_v<T, Node>) {
      return *node;
    } else {
      return *node->GetComponent<T>();
    }
  }

  void Note(const std::string& what) { told += what + " "; }
  std::string Taken() { return std::exchange(told, ""); }

  Node& canvas = Node::Create("canvas");
  std::string told;
};
