/** Keyed by the `thinkingRoutine` of an exercise. */
export const THINKING_ROUTINES: Readonly<Record<string, { label: string }>> = {
  ver_pensar_perguntar: { label: 'Ver, pensar e perguntar' },
  compreender_planejar_avaliar: { label: 'Compreender, planejar e avaliar' },
  os_tres_porques: { label: '3 Ps' },
  frase_trecho_palavra: { label: 'Frase, trecho e palavra' },
  cor_simbolo_imagem: { label: 'Cor, símbolo e imagem' },
  antes_eu_pensava_agora_penso: { label: 'Antes eu pensava, agora eu penso' },
  pensar_trocar_compartilhar: { label: 'Pensar, trocar e compartilhar' },
  o_que_faz_voce_pensar_assim: { label: 'O que faz você pensar assim?' },
  domino: { label: 'Dominó' },
  zoom_in: { label: 'Zoom-in' },
};
