export const emojis = {
  cartwheel: '🤸',
  crossEyes: '😵',
  grinning: '😀',
  hammerAndWrench: '🛠️',
  mobilePhone: '📱',
  speakNoEvil: '🙊',
  spockHand: '🖖',
  starEyes: '🤩',
  stuckOutTongue: '😛',
  sunglasses: '😎',
  victoryHand: '✌️',
};
