/*
 * Links nodes through their own next and previous fields, so that a node can be in just one list
 * at a time.
 */
#include "platform/tween_node.h"

namespace platform {

void NodeList::Append(TweenNode& node) {
    node.next = nullptr;
    node.previous = last;
    (last ? last->next : first) = &node;
    last = &node;
}

void NodeList::Remove(TweenNode& node) {
    (node.previous ? node.previous->next : first) = node.next;
    (node.next ? node.next->previous : last) = node.previous;
    node.next = node.previous = nullptr;
}

}  // namespace platform
