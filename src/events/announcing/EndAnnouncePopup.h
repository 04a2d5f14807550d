#pragma once
#include "events/announcing/AnnouncePopup.h"

class Label;
class LeftRewards;
class OfferContents;
class Rect;

// Tells that a live event is over, how far the player came, and what they get that they had earned and not taken.
class EndAnnouncePopup : public AnnouncePopup {
public:
    Ref<Rect> _body;
    Ref<Label> _words;
    Ref<Object> _left; // grows the window by its own height
    Ref<OfferContents> _leftRewards;

protected:
    void ShowLeft(const LeftRewards& left);

private:
    float _height = 0; // without it
};
BOOST_DESCRIBE_STRUCT(EndAnnouncePopup, (), (_body, _words, _left, _leftRewards))
